using System.Numerics;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>A friend, a person or a thing on the stage, and everything that it does in the course of a film.</summary>
internal sealed class StageActor(string name, StageLook? look, Vector2 place, float size)
{
    // Friends beside each other: Pip is very small.
    private static readonly Dictionary<string, (string Figure, float Scale)> Friends = new()
    {
        ["kivo"] = ("character", 1.5f),
        ["pip"] = ("pip", 0.95f),
        ["gus"] = ("gus", 1.55f),
        ["mo"] = ("mo", 1.55f),
        ["quizmaster"] = ("quizmaster", 1.6f),
    };

    // The parts of whoever has one, which make room for another hat.
    private static readonly Dictionary<string, string> OwnHats = new() { ["mo"] = "nightcap tuft" };

    private const double SecondsToBeSeen = 1;
    private const double MountSeconds = 0.3;
    private const float WidthOfFriends = 310;

    // In the figure's own pixels.
    private const float UmbrellaFrom = -128;
    private const float UmbrellaTo = 376;
    private const float UmbrellaHeight = 420;

    private static readonly Vector2 Mouth = new(18, 195);

    // As shares of its size.
    private static readonly Vector2 MouthOfThing = new(0.5f, 0.45f);

    // As it comes on the stage; null for friends and people.
    private readonly StageLook? _firstLook = look;
    private readonly List<(double At, string Clip, bool Loops)> _clips = [];
    private readonly JArray _looks = [];
    private readonly Track _moves = new();
    private readonly Track _scales = new();
    private readonly Track _turns = new();
    private readonly Track _fades = new();
    private readonly List<WornThing> _worn = [];
    private readonly List<StageActor> _followers = [];
    private readonly Vector2 _firstPlace = place;
    private readonly HashSet<float> _stands = [place.X];
    private double _goneAt = double.PositiveInfinity;
    private float _reach;
    private bool _spins;

    public string Name => name;

    /// <summary>Of a thing.</summary>
    public StageLook? Look { get; private set; } = look;
    public bool IsFriend => _firstLook is null;
    public Vector2 Place
    {
        get;
        private set
        {
            field = value;
            _stands.Add(value.X);
        }
    } = place;
    public float Size { get; private set; } = size;
    public bool IsGone { get; private set; }

    /// <summary>Of a person: how large beside the friends.</summary>
    public float PersonScale { get; init; }

    /// <summary>What a friend does when there is nothing else to do.</summary>
    public string Rest { get; init; } = "idle";

    /// <summary>What it does as long as it holds or rides something; null when its hands are free to speak.</summary>
    public string? Pose => _worn.FindLast(static worn => !worn.IsOff && worn.Pose is not null)?.Pose;

    /// <summary>Friends beside each other don't all dance alike.</summary>
    public int StepsAhead { get; init; }

    /// <summary>Friends look to the right; on the right side they turn round to the others.</summary>
    public bool LooksLeft { get; set; }

    /// <summary>Those with a higher number stand in front of the others.</summary>
    public int Layer { get; set; } = look is null ? 1 : 0;

    /// <summary>Its distance from the middle of the group that it belongs to.</summary>
    public Vector2 Beside { get; init; }

    /// <summary>Lies over the land, as the night does.</summary>
    public bool IsLand { get; init; }

    /// <summary>It was there from the beginning, and belongs to the place.</summary>
    public bool IsHost { get; init; }

    /// <summary>How far from the middle of the stage it is to be seen, but for its ways in and out.</summary>
    public float Reach => MathF.Max(_reach, ReachOf(_firstPlace));

    /// <summary>All places in which it stood, from its left edge to its right one.</summary>
    public IEnumerable<Stretch> Stands => _stands.Where(static x => MathF.Abs(x) < StagePlaces.Outside)
        .Select(x => new Stretch(x - (Width / 2), x + (Width / 2)));

    /// <summary>Where its shadow lies; nowhere if it is part of the sky.</summary>
    public float? Ground { get; init; }

    /// <summary>Until when it is busy with what it was told last.</summary>
    public double BusyUntil { get; private set; }

    /// <summary>When it has come, or grown. Gestures go on while somebody speaks.</summary>
    public double ThereAt { get; private set; }

    /// <summary>Its height when nobody has changed it, in pixels of the stage.</summary>
    public float Height => IsFriend ? 350 * Figure.Scale * Size : Size;

    public float Width => IsFriend ? WidthOfFriends * Figure.Scale * Size : Size;

    /// <summary>How high it reaches, with what stands on it.</summary>
    public float Top => _followers.Where(static follower => !follower.IsGone).Select(static follower => follower.Top).Append(Place.Y + Height).Max();

    public Vector2 MouthPlace => Place + ((IsFriend ? Mouth * Scale : MouthOfThing * Size) * new Vector2(LooksLeft ? -1 : 1, 1));

    private (string Name, float Scale) Figure => Friends.GetValueOrDefault(name, (name.Split('#')[0], PersonScale));

    private float Scale => IsFriend ? Figure.Scale * Size : Size / StageLook.Side;

    /// <summary>As a sentence names them.</summary>
    public static string AllFriends => string.Join(", ", Friends.Keys.Select(static name => char.ToUpperInvariant(name[0]) + name[1..]));

    public static bool IsFriendsName(string name) => Friends.ContainsKey(name);

    public void Do(double at, string clip, double seconds, bool loops)
    {
        // What was told later counts, also where something longer still goes on.
        _clips.RemoveAll(clip => clip.At > at);
        _clips.Add((at, clip, loops));
        if (!loops && (Pose ?? Rest) is not "idle" and var rest)
        {
            _clips.Add((at + seconds, rest, true));
        }

        BusyUntil = Math.Max(BusyUntil, at + seconds);
    }

    /// <summary>What it was told last.</summary>
    public string Gesture => _clips.Count > 0 ? _clips[^1].Clip : Rest;

    public void DoNothing(double at) => Do(at, Pose ?? Rest, 0, loops: true);

    /// <summary>Where a newcomer stands until it is told to move.</summary>
    public void WaitAt(Vector2 place) => Place = place;

    public void MoveTo(double at, double seconds, Vector2 place, Ease ease = Ease.SineInOut)
    {
        var by = place - Place;
        at = _moves.Free(at);
        _moves.Add(at, null, Place.X, Place.Y);
        _moves.Add(at + seconds, ease, place.X, place.Y);
        Place = place;
        _reach = MathF.Max(_reach, ReachOf(place));
        BusyUntil = Math.Max(BusyUntil, at + seconds);
        ThereAt = Math.Max(ThereAt, at + seconds);
        foreach (var follower in _followers)
        {
            follower.MoveTo(at, seconds, follower.Place + by, ease);
        }
    }

    public void Grow(double at, double seconds, float from, float to, Ease ease = Ease.SineInOut)
    {
        if (IsGone && from > 0 && to == 0)
        {
            // It went with what carried it, and would flash up once more.
            return;
        }

        at = _scales.Free(at);
        AddScale(at, from, null);
        AddScale(at + seconds, to, ease);
        BusyUntil = Math.Max(BusyUntil, at + seconds);
        ThereAt = Math.Max(ThereAt, at + seconds);
        IsGone = to == 0;
        _goneAt = IsGone ? at + seconds : double.PositiveInfinity;
        if (IsGone)
        {
            _followers.ForEach(follower => follower.Grow(at, seconds, 1, 0, ease));
            _followers.Clear();
            TakeOffAll(at);
        }
    }

    /// <summary>Of a thing: appears little by little, or goes so.</summary>
    public void Fade(double at, double seconds, float from, float to)
    {
        at = _fades.Free(at);
        _fades.Add(at, null, from);
        _fades.Add(at + seconds, Ease.SineInOut, to);
        BusyUntil = Math.Max(BusyUntil, at + seconds);
        IsGone = to == 0;
    }

    /// <summary>Of a newcomer, before it is seen.</summary>
    public void Resize(float size) => Size = size;

    public void ChangeSize(double at, float size)
    {
        var before = Size;
        Size = size;
        Grow(at, 0.4, before / size, 1, Ease.BackOut);
    }

    /// <summary>Turns about its middle from now on, not about its foot.</summary>
    public void Spin(double at, params ReadOnlySpan<(double After, float Degrees)> keys)
    {
        _spins = true;
        Turn(at, keys);
    }

    public void Turn(double at, params ReadOnlySpan<(double After, float Degrees)> keys)
    {
        at = _turns.Free(at);
        foreach (var (after, degrees) in keys)
        {
            _turns.Add(at + after, null, degrees);
            BusyUntil = Math.Max(BusyUntil, at + after);
        }
    }

    /// <summary>Turns round at that moment.</summary>
    public void LookLeft(double at, bool left)
    {
        if (left != LooksLeft)
        {
            at = _scales.Free(at);
            AddScale(at, 1, null);
            LooksLeft = left;
            AddScale(at + 0.12, 1, null);
            foreach (var follower in _followers)
            {
                // What it carries stays before it.
                follower.MoveTo(at, 0.12, follower.Place with { X = (2 * Place.X) - follower.Place.X });
            }
        }
    }

    /// <summary>In front of the friends: it comes to their mouths or hands.</summary>
    public void ComeForward() => Layer = 2;

    /// <summary>Another drawing takes its place, in the same spot.</summary>
    public void ChangeLook(double at, StageLook look)
    {
        _looks.Add(new JArray(Track.Round(at), look.File));
        Look = look;
    }

    /// <summary>Goes wherever this one goes from now on.</summary>
    public void Take(StageActor follower) => _followers.Add(follower);

    public void Lose(StageActor follower) => _followers.Remove(follower);

    /// <summary>What it keeps dry below its umbrella, and how high above the ground that is; null without one.</summary>
    public (Stretch Dry, float Height)? Shelter => !_worn.Exists(static worn => worn.IsShelter && !worn.IsOff) ? null
        : (new(Place.X + (Scale * UmbrellaFrom), Place.X + (Scale * UmbrellaTo)), Place.Y + (Scale * UmbrellaHeight));

    /// <summary>Of a friend: wears or carries it from that moment on, in the place of what was there.</summary>
    /// <param name="thing">Is put on.</param>
    /// <param name="reachFrom">When the friend stretches out a hand for it, if that is earlier.</param>
    public void PutOn(WornThing thing, double reachFrom = double.PositiveInfinity)
    {
        _worn.FindAll(worn => worn.IsWhere(thing)).ForEach(worn => worn.TakeOff(thing.From));
        _worn.Add(thing);
        if (thing.Pose == WornThing.Riding)
        {
            // Whoever is still on the way has come on it.
            var height = WornThing.SaddleHeight * Scale;
            if (_moves.Raise(thing.From, height))
            {
                Place += new Vector2(0, height);
            }
            else
            {
                MoveTo(thing.From, MountSeconds, Place + new Vector2(0, height));
            }
        }

        if (thing.Pose is not null)
        {
            DoNothing(thing.Pose == WornThing.Riding ? thing.From : Math.Min(thing.From, reachFrom));
        }

        BusyUntil = Math.Max(BusyUntil, thing.From + SecondsToBeSeen);
    }

    public void TakeOffAll(double at) => _worn.ForEach(worn => worn.TakeOff(at));

    /// <returns>False if it has no such thing.</returns>
    public bool TakeOff(double at, string thing)
    {
        var worn = _worn.FindAll(worn => worn.Name == thing && !worn.IsOff);
        worn.ForEach(worn => worn.TakeOff(at));
        return worn.Count > 0;
    }

    /// <summary>What somebody says to it, though it is something else.</summary>
    public string? Called { get; set; }

    /// <summary>What a child could name of it at that moment: itself, and what it has on.</summary>
    public IEnumerable<SeenAndSaid.Sight> SeenAt(double at)
    {
        if (_goneAt <= at || (MathF.Abs(Place.X) >= StagePlaces.Outside && BusyUntil <= at))
        {
            return [];
        }

        var own = new SeenAndSaid.Sight(Look?.Name ?? name, Look?.Colours);
        var worn = _worn.Where(worn => worn.IsOnAt(at)).Select(static worn => new SeenAndSaid.Sight(worn.Look.Name, worn.Look.Colours));
        return Called is null ? [own, .. worn] : [own, own with { Name = Called }, .. worn];
    }

    /// <summary>It, and what it wears.</summary>
    public IEnumerable<JObject> Write()
    {
        var written = new JObject { ["name"] = name };
        if (_firstLook is null)
        {
            written["figure"] = Figure.Name;
            written["clips"] = new JArray(_clips.Select(static clip =>
                clip.Loops ? new JArray(Track.Round(clip.At), clip.Clip, true) : new JArray(Track.Round(clip.At), clip.Clip)));
        }
        else
        {
            written["picture"] = _firstLook.File;
            if (_looks.Count > 0)
            {
                written["looks"] = _looks;
            }
        }

        written["move"] = _moves.IsEmpty ? new JArray { new JArray(0, Place.X, Place.Y) } : _moves.Keys;
        written["scale"] = _scales.IsEmpty ? new JArray { new JArray(0, Across(1), MathF.Round(Scale, 3)) } : _scales.Keys;
        if (!_turns.IsEmpty)
        {
            written["turn"] = _turns.Keys;
            if (_spins)
            {
                written["turnsAt"] = MathF.Round((StageLook.Side / 2) - (_firstLook?.Sunk.Value ?? 0), 1);
            }
        }

        if (!_fades.IsEmpty)
        {
            written["fade"] = _fades.Keys;
        }

        if (IsLand)
        {
            written["land"] = true;
        }

        if (_worn.Find(static worn => worn.IsHat) is { } hat && OwnHats.GetValueOrDefault(name) is { } own)
        {
            written["without"] = own;
            written["withoutFrom"] = Track.Round(hat.From);
        }

        if (StepsAhead > 0)
        {
            written["ahead"] = StepsAhead;
        }

        if (Ground is { } ground)
        {
            written["ground"] = ground + 4;
            written["shadow"] = IsFriend ? 170 : StageLook.Side * 0.8f;
        }

        return _worn.Select(worn => worn.Write(name)).Prepend(written);
    }

    private float ReachOf(Vector2 place) => MathF.Abs(place.X) < StagePlaces.Outside ? MathF.Abs(place.X) + (Width / 2) : 0;

    // Drawings look to the left or to the right by themselves.
    private float Across(float share) => MathF.Round(Scale * share * (LooksLeft == (_firstLook?.LooksLeft ?? false) ? 1 : -1), 3);

    private void AddScale(double at, float share, Ease? ease) => _scales.Add(at, ease, Across(share), MathF.Round(Scale * share, 3));
}
