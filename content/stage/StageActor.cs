using System.Numerics;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>A friend or a thing on the stage, and everything that it does in the course of a film.</summary>
internal sealed class StageActor(string name, string? picture, Vector2 place, float size)
{
    /// <summary>The side of a drawing of the package.</summary>
    private const float PictureSize = 128;

    // Friends beside each other: Pip is very small.
    private static readonly Dictionary<string, (string Figure, float Scale)> Friends = new()
    {
        ["kivo"] = ("character", 1.5f),
        ["pip"] = ("pip", 0.95f),
        ["gus"] = ("gus", 1.55f),
        ["mo"] = ("mo", 1.55f),
        ["quizmaster"] = ("quizmaster", 1.6f),
    };

    private readonly JArray _clips = [];
    private readonly JArray _moves = [];
    private readonly JArray _scales = [];
    private readonly JArray _turns = [];

    public string Name => name;
    public bool IsFriend => picture is null;
    public Vector2 Place { get; private set; } = place;
    public float Size { get; private set; } = size;
    public bool IsGone { get; private set; }

    /// <summary>Friends look to the right; on the right side they turn round to the others.</summary>
    public bool LooksLeft { get; set; }

    /// <summary>Until when it is busy with what it was told last.</summary>
    public double BusyUntil { get; private set; }

    private float Scale => picture is null ? Friends[name].Scale * Size : Size / PictureSize;

    /// <summary>As a sentence names them.</summary>
    public static string AllFriends => string.Join(", ", Friends.Keys.Select(static name => char.ToUpperInvariant(name[0]) + name[1..]));

    public static bool IsFriendsName(string name) => Friends.ContainsKey(name);

    public void Do(double at, string clip, double seconds, bool loops)
    {
        _clips.Add(loops ? new JArray(Round(at), clip, true) : new JArray(Round(at), clip));
        BusyUntil = Math.Max(BusyUntil, at + seconds);
    }

    /// <summary>Where a newcomer stands until it is told to move.</summary>
    public void WaitAt(Vector2 place) => Place = place;

    public void MoveTo(double at, double seconds, Vector2 place, Ease ease = Ease.SineInOut)
    {
        _moves.Add(new JArray(Round(at), Place.X, Place.Y));
        _moves.Add(new JArray(Round(at + seconds), place.X, place.Y, $"{ease}"));
        Place = place;
        BusyUntil = Math.Max(BusyUntil, at + seconds);
    }

    public void Grow(double at, double seconds, float from, float to, Ease ease = Ease.SineInOut)
    {
        _scales.Add(ScaleKey(at, from, null));
        _scales.Add(ScaleKey(at + seconds, to, ease));
        BusyUntil = Math.Max(BusyUntil, at + seconds);
        IsGone = to == 0;
    }

    public void ChangeSize(double at, float size)
    {
        var before = Size;
        Size = size;
        Grow(at, 0.4, before / size, 1, Ease.BackOut);
    }

    public void Turn(double at, params ReadOnlySpan<(double After, float Degrees)> keys)
    {
        foreach (var (after, degrees) in keys)
        {
            _turns.Add(new JArray(Round(at + after), degrees));
            BusyUntil = Math.Max(BusyUntil, at + after);
        }
    }

    /// <summary>Turns round at that moment.</summary>
    public void LookLeft(double at, bool left)
    {
        if (IsFriend && left != LooksLeft)
        {
            _scales.Add(ScaleKey(at, 1, null));
            LooksLeft = left;
            _scales.Add(ScaleKey(at + 0.12, 1, null));
        }
    }

    public JObject Write()
    {
        var written = new JObject { ["name"] = name };
        if (picture is null)
        {
            written["figure"] = Friends[name].Figure;
            written["clips"] = _clips;
        }
        else
        {
            written["picture"] = picture;
        }

        written["move"] = _moves.Count > 0 ? _moves : new JArray { new JArray(0, Place.X, Place.Y) };
        written["scale"] = _scales.Count > 0 ? _scales : new JArray { ScaleKey(0, 1, null) };
        if (_turns.Count > 0)
        {
            written["turn"] = _turns;
        }

        written["ground"] = Staging.GroundY + 4;
        written["shadow"] = IsFriend ? 170 : PictureSize * 0.8f;
        return written;
    }

    private static double Round(double seconds) => Math.Round(seconds, 2);

    private JArray ScaleKey(double at, float share, Ease? ease)
    {
        var scale = MathF.Round(Scale * share, 3);
        var key = new JArray(Round(at), LooksLeft ? -scale : scale, scale);
        if (ease is not null)
        {
            key.Add($"{ease}");
        }

        return key;
    }
}
