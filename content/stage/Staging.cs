using ContentPack.Building;
using Newtonsoft.Json.Linq;

namespace ContentPack.Stage;

/// <summary>
/// Turns the lines of a script into a film. Each line is a moment: who is there and does what, then what is said.
/// <c>kivo left waves, egg middle pops | Pip: What is it? / Kivo: It's an egg.</c>
/// </summary>
internal sealed class Staging(FilmStock stock, string script)
{
    /// <summary>Where feet stand, counted from below.</summary>
    public const int GroundY = 150;

    private const double PauseSeconds = 0.35;
    private const double MostSecondsToFinish = 1.6;
    private const double TidySeconds = 0.3;

    private readonly JArray _sounds = [];
    private double _now;
    private Troupe? _troupe;

    // Without a ground somebody speaks of what lies behind the film.
    private bool _isInPlace;

    /// <summary>The source that has the script, as mistakes name it.</summary>
    public required string Source { get; init; }

    /// <summary>A tune of music/ that plays softly all the time.</summary>
    public string? Music { get; init; }

    // The script is named by mistakes in it.
    private Troupe Troupe => _troupe ??= new(stock, Source);

    /// <summary>The text of the film.</summary>
    /// <param name="environment">The world where it plays; without one, what lies behind it shines through.</param>
    public JObject Write(string? environment)
    {
        _isInPlace = environment is not null;
        foreach (var line in script.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            Play(line.Split('|', 2, StringSplitOptions.TrimEntries));
        }

        var film = new JObject { ["seconds"] = Math.Round(_now + 0.5, 2) };
        if (environment is not null)
        {
            film["ground"] = stock.ShareGround(environment, Troupe);
        }

        if (Music is not null)
        {
            _sounds.Add(new JObject { ["file"] = stock.ShareSound($"music/{Music}.ogg"), ["at"] = 0, ["volume"] = 0.12 });
        }

        if (Troupe.Camera.Views is { } views)
        {
            film["views"] = views;
        }

        film["room"] = Troupe.Room;
        film["actors"] = new JArray(Troupe.Write());
        film["sounds"] = new JArray(_sounds.Concat(Troupe.Sounds));
        return film;
    }

    private void Play(string[] line)
    {
        var begin = _now;
        var isFirst = begin == 0;
        var acting = new HashSet<string>();
        foreach (var order in line[0].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (order.Split(' ') is ["wait", .. var length])
            {
                _now += length is [var seconds] && double.TryParse(seconds, System.Globalization.CultureInfo.InvariantCulture, out var pause) && pause >= 0
                    ? pause
                    : throw Mistake(order, "it needs to know how many seconds, as in \"wait 1.5\"");
                continue;
            }

            if (order == "tidy")
            {
                // What has been begun is seen to its end, if that is near.
                _now = Math.Clamp(Troupe.BusyUntil, _now, _now + MostSecondsToFinish);
                Troupe.Direct(order, _now, isFirst: false);
                begin = _now += TidySeconds;
                continue;
            }

            // "then" waits for everybody who was named before.
            var (then, what) = order.StartsWith("then ", StringComparison.Ordinal) ? (Math.Max(_now, Troupe.BusyUntil), order[5..]) : (_now, order);
            if (Troupe.Direct(what, then, isFirst && then == _now) is { } friend)
            {
                acting.Add(friend);
            }
        }

        var spoken = line.Length > 1 ? line[1] : "";
        if (spoken.Length == 0)
        {
            _now = Math.Max(_now, Troupe.BusyUntil) + 0.1;
            return;
        }

        // Whoever comes is there before something is said about it.
        var arrivals = Troupe.Actors.Select(static actor => actor.ThereAt).Where(at => at < begin + 1.2).Append(Troupe.CompleteAt);
        _now = Math.Max(_now, isFirst ? 0.5 : arrivals.Max());
        foreach (var part in spoken.Split(" / ", StringSplitOptions.TrimEntries))
        {
            Speak(part, acting);
            acting.Clear();
        }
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

        if (_isInPlace)
        {
            CompareWithPicture(text, speaker);
        }

        var (file, seconds) = stock.ShareVoice(speaker, text);
        _sounds.Add(new JObject { ["file"] = file, ["at"] = Math.Round(_now, 2), ["speaker"] = speaker });
        if (Troupe.TryFind(speaker) is { Pose: null } figure && !acting.Contains(speaker))
        {
            var clip = stock.ClipOf(speaker, Gestures.For(text))!; // All friends know these.
            figure.Do(_now, clip.Name, clip.Seconds, clip.Loops);
            if (!clip.Loops && clip.Seconds < seconds - 0.3)
            {
                figure.Do(_now + clip.Seconds, "talking", 0, loops: true);
            }

            figure.DoNothing(_now + seconds);
        }

        _now += seconds + PauseSeconds;
    }

    /// <summary>"Here is a dog!" needs one. "I like cheese" may be said anywhere, so whoever wrote it is asked.</summary>
    private void CompareWithPicture(string text, string speaker)
    {
        var missing = Troupe.FindMissing(text, _now);
        var wrong = missing.FirstOrDefault(static one => one.IsWrong);
        if ((wrong ?? missing.FirstOrDefault(one => !IsWithSomebody(one.Thing))) is not { } first)
        {
            return;
        }

        // The narrator says what new words are for.
        var word = speaker == Speech.Recordings.Narrator ? stock.FindWordOf(text) : null;
        var example = first.Thing is null ? "" : $", as in \"{word?.Id}: it middle comes / {first.Thing.Picture} half-left pops\"";
        var wayOut = word is null
            ? "in its line of \"seen\" or, where there is none, before the \"|\""
            : $"in content/games/animations/moments.yaml{example}";
        var source = word?.Place.ToString() ?? stock.PlaceOf(text, Source);
        var film = $"the film with \"{text}\"";
        if (wrong is not null)
        {
            throw new SourceException(source, film, $"this is said, but {wrong.What}: let it be seen, {wayOut}");
        }

        stock.AskAbout(new(source, film, $"is it right that {first.What}? If a child should see it, let it come {wayOut}"));
    }

    private bool IsWithSomebody(Word? thing) =>
        thing is not null && Troupe.Actors.Any(actor => !actor.IsGone && actor.Look is { } look && stock.IsSeenIn(look.Name, thing));

    private SourceException Mistake(string words, string rule) => new(Source, $"the film with \"{words}\"", rule);
}
