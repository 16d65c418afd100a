using System.Numerics;
using ContentPack.Building;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>
/// Turns the lines of a script into a film. Each line is a moment: who is there and does what, then what is said.
/// <c>kivo left waves, egg middle pops | Pip: What is it? / Kivo: It's an egg.</c>
/// </summary>
internal sealed class Staging(FilmStock stock, string script)
{
    /// <summary>Where feet stand, counted from below.</summary>
    public const int GroundY = 150;

    private const float ThingSize = 250;
    private const float SkySize = 690;
    private const float WalkPerSecond = 560;
    private const double PauseSeconds = 0.35;
    private const float Outside = 1500;

    private static readonly Dictionary<string, float> Places = new()
    {
        ["far-left"] = -570,
        ["left"] = -400,
        ["half-left"] = -235,
        ["middle"] = 0,
        ["half-right"] = 235,
        ["right"] = 400,
        ["far-right"] = 570,
        // Four things beside each other.
        ["first"] = -450,
        ["second"] = -150,
        ["third"] = 150,
        ["fourth"] = 450,
    };

    private static readonly Dictionary<string, float> Sizes = new()
    {
        ["tiny"] = 0.45f,
        ["small"] = 0.72f,
        ["big"] = 1.5f,
        ["huge"] = 2.2f,
    };

    private readonly List<StageActor> _actors = [];
    private readonly JArray _sounds = [];
    private readonly JArray _captions = [];
    private double _now;

    /// <summary>The source that has the script, as mistakes name it.</summary>
    public required string Source { get; init; }

    /// <summary>Shows what is said as a text, too.</summary>
    public bool HasCaptions { get; init; }

    /// <summary>A tune of music/ that plays softly all the time.</summary>
    public string? Music { get; init; }

    /// <summary>The text of the film.</summary>
    public JObject Write(string? ground)
    {
        foreach (var line in script.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            Play(line.Split('|', 2, StringSplitOptions.TrimEntries));
        }

        var film = new JObject { ["seconds"] = Math.Round(_now + 0.5, 2) };
        if (ground is not null)
        {
            film["ground"] = ground;
        }

        if (Music is not null)
        {
            _sounds.Add(new JObject { ["file"] = stock.ShareSound($"music/{Music}.ogg"), ["at"] = 0, ["volume"] = 0.12 });
        }

        film["actors"] = new JArray(_actors.OrderBy(static actor => actor.IsFriend).Select(static actor => actor.Write()));
        film["sounds"] = _sounds;
        if (_captions.Count > 0)
        {
            film["captions"] = _captions;
        }

        return film;
    }

    private void Play(string[] line)
    {
        var begin = _now;
        var isFirst = begin == 0;
        var acting = new HashSet<string>();
        foreach (var order in line[0].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var words = order.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "wait")
            {
                _now += words is [_, var seconds] && double.TryParse(seconds, System.Globalization.CultureInfo.InvariantCulture, out var pause) && pause >= 0
                    ? pause
                    : throw Mistake(order, "it needs to know how many seconds, as in \"wait 1.5\"");
                continue;
            }

            if (Direct(words, isFirst))
            {
                acting.Add(words[0]);
            }
        }

        var spoken = line.Length > 1 ? line[1] : "";
        if (spoken.Length == 0)
        {
            _now = Math.Max(_now, _actors.Select(static actor => actor.BusyUntil).DefaultIfEmpty(0).Max()) + 0.1;
            return;
        }

        // Whoever comes is there before something is said about it.
        _now = Math.Max(_now, isFirst ? 0.5 : _actors.Select(static actor => Math.Min(actor.BusyUntil, double.MaxValue)).Where(until => until < begin + 1.2).DefaultIfEmpty(0).Max());
        foreach (var part in spoken.Split(" / ", StringSplitOptions.TrimEntries))
        {
            Speak(part, acting);
            acting.Clear();
        }
    }

    /// <summary>True when a gesture was chosen.</summary>
    private bool Direct(string[] words, bool isFirst)
    {
        var actor = _actors.Find(known => known.Name == words[0] && !known.IsGone);
        var isNew = actor is null;
        actor ??= Enter(words);
        var (begin, acts) = (_now, false);
        var comes = words.Contains("comes");
        var pops = words.Contains("pops") || (isNew && !actor.IsFriend && !isFirst && !words.Contains("falls"));
        if (isNew && comes)
        {
            var place = actor.Place;
            var seconds = MathF.Abs((place.X < 0 ? -Outside : Outside) - place.X) / WalkPerSecond;
            actor.WaitAt(new(place.X < 0 ? -Outside : Outside, place.Y));
            actor.LooksLeft = place.X >= 0;
            Walk(actor, begin, seconds, place);
        }
        else if (pops)
        {
            actor.Grow(0, 0, 0, 0);
            actor.Grow(begin, 0.4, 0, 1, Ease.BackOut);
            Hear("sound_bubble_pop", begin);
        }

        if (!isNew)
        {
            Move(actor, words, begin);
        }

        foreach (var word in words[1..])
        {
            acts |= Follow(actor, word, isNew && comes ? actor.BusyUntil : begin);
        }

        return acts;
    }

    private StageActor Enter(string[] words)
    {
        var (name, size) = (words[0], 1f);
        var place = new Vector2(float.NaN, GroundY);
        foreach (var word in words[1..])
        {
            place.X = Places.TryGetValue(word, out var x) ? x : place.X;
            place.Y = word is "high" or "flies" ? SkySize : place.Y;
            size = Sizes.GetValueOrDefault(word, size);
        }

        if (float.IsNaN(place.X))
        {
            place.X = new[] { "middle", "left", "right", "far-left", "far-right" }.Select(static free => Places[free])
                .FirstOrDefault(free => !_actors.Exists(other => !other.IsGone && MathF.Abs(other.Place.X - free) < 150));
        }

        var isFriend = StageActor.IsFriendsName(name);
        var actor = new StageActor(name, isFriend ? null : stock.SharePicture(name, Source, $"the film with \"{string.Join(' ', words)}\""), place, isFriend ? size : size * ThingSize)
        {
            LooksLeft = isFriend && place.X > 0,
        };
        _actors.Add(actor);
        return actor;
    }

    /// <summary>To another place on the stage, which may be in the air, or to another size.</summary>
    private static void Move(StageActor actor, string[] words, double at)
    {
        var place = actor.Place;
        foreach (var word in words[1..])
        {
            place.X = Places.GetValueOrDefault(word, place.X);
            place.Y = word == "high" ? SkySize : word == "low" ? GroundY : place.Y;
            if (Sizes.TryGetValue(word, out var size))
            {
                actor.ChangeSize(at, actor.IsFriend ? size : size * ThingSize);
            }
        }

        if (place != actor.Place)
        {
            actor.LookLeft(at, place.X < actor.Place.X);
            Walk(actor, at, Math.Max(0.4f, Vector2.Distance(place, actor.Place) / WalkPerSecond), place);
            actor.LookLeft(actor.BusyUntil, place.X > 0);
        }
    }

    /// <summary>True for a gesture of a friend.</summary>
    private bool Follow(StageActor actor, string word, double at)
    {
        if (Places.ContainsKey(word) || Sizes.ContainsKey(word))
        {
            return false;
        }

        switch (word)
        {
            case "comes" or "pops" or "high" or "low":
                return false;
            case "falls":
                var ground = actor.Place with { Y = GroundY };
                actor.MoveTo(0, 0, ground with { Y = 1250 });
                actor.MoveTo(at, 0.8, ground, Ease.BounceOut);
                Hear("sound_place", at + 0.3);
                return false;
            case "leaves":
                actor.LookLeft(at, actor.Place.X < 0);
                Walk(actor, at, (Outside - MathF.Abs(actor.Place.X)) / WalkPerSecond, actor.Place with { X = actor.Place.X < 0 ? -Outside : Outside });
                return false;
            case "goes":
                actor.Grow(at, 0.3, 1, 0, Ease.QuadIn);
                return false;
            case "turns":
                actor.LookLeft(at, !actor.LooksLeft);
                return false;
            default:
                if (actor.IsFriend)
                {
                    var clip = stock.ClipOf(actor.Name, word) ??
                               throw Mistake($"{actor.Name} {word}", $"{actor.Name} can't do that; docs/skeletons.md names all gestures, content/README.md all places");
                    actor.Do(at, clip.Name, clip.Seconds, clip.Loops);
                    return true;
                }

                Jiggle(actor, at, word);
                return false;
        }
    }

    /// <summary>Things have no arms: they hop, fly or shake.</summary>
    private static void Jiggle(StageActor thing, double at, string word)
    {
        var place = thing.Place;
        switch (word)
        {
            case "hops" or "cheers" or "dances":
                for (var i = 0; i < 2; i++)
                {
                    thing.MoveTo(at + (i * 0.45), 0.2, place + new Vector2(0, 60), Ease.QuadOut);
                    thing.MoveTo(at + 0.2 + (i * 0.45), 0.2, place, Ease.QuadIn);
                }

                break;
            case "flies":
                for (var i = 0; i < 6; i++)
                {
                    thing.MoveTo(at + (i * 0.8), 0.8, place + new Vector2(i % 2 == 0 ? 40 : -40, i % 2 == 0 ? 26 : -26));
                }

                break;
            default:
                thing.Turn(at, (0, 0), (0.1, 10), (0.3, -10), (0.5, 10), (0.7, -6), (0.85, 0));
                break;
        }
    }

    private static void Walk(StageActor actor, double at, double seconds, Vector2 place)
    {
        if (actor.IsFriend)
        {
            actor.Do(at, "walk", seconds, loops: true);
            actor.Do(at + seconds, "idle", 0, loops: true);
        }

        actor.MoveTo(at, seconds, place, actor.IsFriend ? Ease.Linear : Ease.SineInOut);
    }

    private void Speak(string part, HashSet<string> acting)
    {
        // A single word before a colon is a name; all else is the narrator's.
        var (speaker, text) = (Speech.Recordings.Narrator, part);
        if (part.Split(": ", 2) is [var name, var said] && !name.Contains(' '))
        {
            (speaker, text) = (name.ToLowerInvariant(), said);
            if (speaker != Speech.Recordings.Narrator && !StageActor.IsFriendsName(speaker))
            {
                throw Mistake(part, $"nobody is called {name}; {StageActor.AllFriends} can speak, and the Narrator");
            }
        }

        var (file, seconds) = stock.ShareVoice(speaker, text);
        _sounds.Add(new JObject { ["file"] = file, ["at"] = Math.Round(_now, 2), ["speaker"] = speaker });
        if (_actors.Find(actor => actor.Name == speaker && !actor.IsGone) is { } figure && !acting.Contains(speaker))
        {
            var clip = stock.ClipOf(speaker, Gestures.For(text))!; // All friends know these.
            figure.Do(_now, clip.Name, clip.Seconds, clip.Loops);
            if (!clip.Loops && clip.Seconds < seconds - 0.3)
            {
                figure.Do(_now + clip.Seconds, "talking", 0, loops: true);
            }

            figure.Do(_now + seconds, "idle", 0, loops: true);
        }

        if (HasCaptions)
        {
            _captions.Add(new JObject { ["from"] = Math.Round(_now, 2), ["to"] = Math.Round(_now + seconds + PauseSeconds, 2), ["text"] = text });
        }

        _now += seconds + PauseSeconds;
    }

    private SourceException Mistake(string words, string rule) => new(Source, $"the film with \"{words}\"", rule);

    private void Hear(string sound, double at) =>
        _sounds.Add(new JObject { ["file"] = stock.ShareSound($"sounds/{sound}.ogg"), ["at"] = Math.Round(at, 2), ["volume"] = 0.5 });
}
