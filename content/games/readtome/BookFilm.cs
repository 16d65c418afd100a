using System.Numerics;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Games.Books;
using ContentPack.Lessons;
using ContentPack.Speech;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Games.ReadToMe;

/// <summary>
/// Writes the film of a book. Each page is a scene: its things come one after the other, hop when they are named, and the
/// friends move their mouths to what they say.
/// </summary>
internal sealed class BookFilm(Course course, World world)
{
    // The pictures of books are 1520 wide, and 808 high above the text.
    private const float Scale = 1080 / 808f;
    private const float PictureMiddle = 760;
    private const float PictureFoot = 808;
    private const float PlaceFoot = 1040;

    private const double SecondsBeforeText = 0.9;
    private const double SecondsAfterText = 1.3;

    // At first the player's bar lies over the sky, of which somebody may speak.
    private const double SecondsOfBar = 3.2;
    private const string Tune = "music/book_music.ogg";

    private readonly JArray _actors = [];
    private readonly JArray _sounds = [];
    private readonly JArray _captions = [];
    private double _now;

    /// <param name="place">One of books/places.</param>
    public void AddPage(string text, string place, IReadOnlyList<Prop> props)
    {
        var (file, seconds) = course.Films.ShareVoice(Recordings.Narrator, text);
        var drawings = PropDrawing.ReadAll(props, course, Mistake);
        var pause = _now == 0 ? SecondsOfBar : SecondsBeforeText;
        var (start, voice) = (_now, _now + pause + drawings.Max(static drawing => drawing.From));
        var end = voice + seconds + SecondsAfterText;
        if (start > 0)
        {
            Hear(course.Films.ShareSound("sounds/sound_page_turn.ogg"), start - 0.15, 0.5);
        }

        Hear(file, voice, 1);
        _captions.Add(new JObject { ["from"] = Round(voice), ["to"] = Round(voice + seconds), ["text"] = text });
        var whole = BookPlace.Draw(course, place, drawings);
        var svg = course.Films.ShareText($"places/{place}-{HashOf(whole)}.svg", whole);
        _actors.Add(Picture(svg, new(0, (PictureFoot - PlaceFoot) * Scale), new(Scale), start, end, pops: false));
        var words = SpokenWord.ReadAll(File.ReadAllBytes(course.Speech.FileOf(Recordings.Narrator, text)));
        var speakers = Quotes.SpeakersOf(text, [.. props.Select(static prop => prop.What.Split(' ')[0].ToLowerInvariant())]);
        var crossings = Crossing.FindAll(drawings, SpokenWord.WordsOf(text), SecondOf, Mistake);
        var (first, number) = (_actors.Count, 0);
        PropDrawing[] actors = [.. drawings.SelectMany(static drawing => drawing.Hand is { } hand ? [drawing, hand] : new[] { drawing })];
        foreach (var drawing in actors)
        {
            var came = crossings.FirstOrDefault(crossing => crossing.Brings(drawing));
            var leaves = crossings.FirstOrDefault(crossing => crossing.Takes(drawing));
            var appears = came?.End ?? start + (drawing.From > 0 ? drawing.From : drawing.IsBack ? 0 : 0.08 * number++);
            // What somebody has in his hand goes over with him.
            var goes = (drawing.Grip is null ? leaves?.SetsOut : leaves?.End) ?? start + drawing.Until ?? end;
            var actor = drawing.Friend is { } friend ? Friend(drawing, friend, appears, goes) : Thing(drawing, appears, goes, words, voice);
            if (came?.Who is not null)
            {
                // Who comes over from the other page is there already.
                actor["scale"] = Showing(ScaleOf(drawing), appears, goes, pops: false);
            }

            if (leaves is not null && leaves.To.Grip is null && drawing.Grip is null)
            {
                GoOver(actor, drawing, leaves);
            }

            if (drawing.Friend is { } speaking)
            {
                var spans = SpansOf(speaking.Name, speakers, words, voice, seconds);
                actor["spoken"] = new JArray(spans.Select(static span => new JArray(Round(span.From), Round(span.To))));
            }

            actor["name"] = NameOf(drawing);
            if (drawing.Grip is { } grip)
            {
                actor["on"] = new JArray(NameOf(grip.Holder), grip.Part);
            }

            _actors.Add(actor);
        }

        _now = end;

        double SecondOf(int word) => voice + (word < words.Count ? words[word].Second : seconds / 2);

        // He is on other pages, too, with other things.
        string NameOf(PropDrawing drawing) => $"{drawing.Names[0]}-{first + Array.IndexOf(actors, drawing)}";
    }

    /// <returns>The film's name below the folder of all activities.</returns>
    public string Finish()
    {
        Hear(course.Films.ShareSound(Tune), 0, 0.1);
        return course.Films.Add($"{world.Id}-book", new JObject
        {
            ["seconds"] = Round(_now),
            ["ground"] = course.Films.ShareGround(world.Environment),
            ["actors"] = _actors,
            ["sounds"] = _sounds,
            ["captions"] = _captions,
        });
    }

    private static string HashOf(string text) => Product.HashOf(System.Text.Encoding.UTF8.GetBytes(text))[..6].ToLowerInvariant();

    private static double Round(double seconds) => Math.Round(seconds, 2);

    private static IEnumerable<(double From, double To)> SpansOf(
        string friend, IReadOnlyList<string?> speakers, IReadOnlyList<SpokenWord> words, double voice, double seconds)
    {
        for (var i = 0; i < Math.Min(words.Count, speakers.Count); i++)
        {
            if (speakers[i] == friend)
            {
                yield return (voice + words[i].Second, voice + (i + 1 < words.Count ? words[i + 1].Second : seconds));
            }
        }
    }

    private void Hear(string file, double at, double volume) =>
        _sounds.Add(new JObject { ["file"] = file, ["at"] = Round(at), ["volume"] = volume, ["speaker"] = volume == 1 ? Recordings.Narrator : "" });

    /// <summary>Seen only while its page is open.</summary>
    private static JObject Picture(string file, Vector2 place, Vector2 scale, double start, double end, bool pops) => new()
    {
        ["picture"] = file,
        ["move"] = new JArray { Key(0, place) },
        ["scale"] = Showing(scale, start, end, pops),
    };

    private static JArray Showing(Vector2 scale, double start, double end, bool pops)
    {
        var keys = new JArray();
        if (start > 0)
        {
            keys.Add(Key(0, Vector2.Zero));
            keys.Add(Key(start, Vector2.Zero));
        }

        // Two keys of the same moment are a cut.
        keys.Add(Key(start, pops ? scale * 0.6f : scale));
        if (pops)
        {
            keys.Add(Key(start + 0.3, scale, "BackOut"));
        }

        keys.Add(Key(end, scale));
        keys.Add(Key(end, Vector2.Zero));
        return keys;
    }

    private static JArray Key(double at, Vector2 value, string? ease = null)
    {
        var key = new JArray(Round(at), MathF.Round(value.X, 3), MathF.Round(value.Y, 3));
        if (ease is not null)
        {
            key.Add(ease);
        }

        return key;
    }

    private static Vector2 PlaceOf(PropDrawing drawing)
    {
        if (drawing.Grip is not null)
        {
            return OnPart(drawing).Foot;
        }

        var foot = TurnedFootOf(drawing);
        return new Vector2(foot.X - PictureMiddle, PictureFoot - foot.Y) * Scale;
    }

    /// <summary>Things of a page turn about their middle, actors about their feet.</summary>
    private static Vector2 TurnedFootOf(PropDrawing drawing)
    {
        var half = drawing.Height / 2;
        var (sin, cos) = MathF.SinCos(drawing.Degrees * MathF.PI / 180);
        return new(drawing.Foot.X - (sin * half), drawing.Foot.Y - half + (cos * half));
    }

    private static (Vector2 Foot, float Degrees, Vector2 Scale) OnPart(PropDrawing drawing) =>
        drawing.Grip!.OnPart(TurnedFootOf(drawing), drawing.Degrees, drawing.IsFlipped); // Asked only for what somebody has.

    private static double TurnOf(PropDrawing drawing) => Math.Round(drawing.Grip is null ? -drawing.Degrees : OnPart(drawing).Degrees, 1);

    private static Vector2 ScaleOf(PropDrawing drawing)
    {
        if (drawing.Grip is not null)
        {
            return OnPart(drawing).Scale * drawing.Height / SvgFile.SizeOf(drawing.Svg).Height;
        }

        var size = drawing.Height / (drawing.Friend is null ? SvgFile.SizeOf(drawing.Svg).Height : 360) * Scale;
        return new(drawing.IsFlipped ? -size : size, drawing.IsMirrored ? -size : size);
    }

    /// <summary>To where the page shows it a second time, instead of being there twice.</summary>
    private static void GoOver(JObject actor, PropDrawing who, Crossing crossing)
    {
        var (from, to) = (PlaceOf(who), PlaceOf(crossing.To));
        var scale = ScaleOf(who);
        if (actor["clips"] is JArray clips && from != to)
        {
            RemoveFrom(crossing.SetsOut, clips);
            clips.Add(new JArray(Round(crossing.SetsOut), "walk", true));
            scale.X = MathF.Abs(scale.X) * (to.X < from.X ? -1 : 1);
        }

        var moves = (JArray)actor["move"]!; // Everybody has a place.
        RemoveFrom(crossing.SetsOut, moves);
        moves.Add(Key(crossing.SetsOut, from));
        moves.Add(Key(crossing.End, to));
        var sizes = (JArray)actor["scale"]!; // And a size, at last none.
        sizes.Last!.Remove();
        sizes.Add(Key(crossing.SetsOut, scale));
        sizes.Add(Key(crossing.End, scale * (crossing.To.Height / who.Height)));
        sizes.Add(Key(crossing.End, Vector2.Zero));
    }

    /// <summary>What somebody did with his word is over when he goes.</summary>
    private static void RemoveFrom(double second, JArray keys)
    {
        foreach (var late in keys.Where(key => (double)key[0]! > second).ToArray()) // Each begins with its second.
        {
            late.Remove();
        }
    }

    private SourceException Mistake(string entry, string rule) => new($"content/books/{world.Id}.yaml", entry, rule);

    private JObject Friend(PropDrawing drawing, (string Name, string Gesture) friend, double start, double end)
    {
        // What doesn't last is done twice.
        var clip = course.Films.ClipOf(friend.Name, friend.Gesture) ?? new("idle", 0, true);
        var clips = clip.Loops
            ? new JArray { new JArray(Round(start), clip.Name, true) }
            : new JArray { new JArray(Round(start + 0.3), clip.Name), new JArray(Round((start + end) / 2), clip.Name) };
        var actor = new JObject
        {
            ["figure"] = friend.Name == "kivo" ? "character" : friend.Name,
            ["clips"] = clips,
            ["move"] = new JArray { Key(0, PlaceOf(drawing)) },
            ["scale"] = Showing(ScaleOf(drawing), start, end, pops: true),
            ["turn"] = new JArray { new JArray(0, -drawing.Degrees) },
        };
        if (drawing.Without is { } part)
        {
            actor["without"] = part;
        }

        if (drawing.PaintedFigure?.Value is { } pictures)
        {
            actor["pictures"] = course.Films.ShareText($"figures/{friend.Name}-{HashOf(pictures)}.atlas", pictures);
        }

        return Lit(actor, drawing, 150);
    }

    private JObject Thing(PropDrawing drawing, double start, double end, IReadOnlyList<SpokenWord> words, double voice)
    {
        var name = new string([.. drawing.Names[0].Where(char.IsLetter)]);
        var svg = course.Films.ShareText($"things/{name}-{HashOf(drawing.Svg)}.svg", drawing.Svg);
        var box = SvgFile.SizeOf(drawing.Svg);
        var place = PlaceOf(drawing);
        var actor = Picture(svg, place, ScaleOf(drawing), start, end, pops: !drawing.IsBack);
        actor["turn"] = new JArray { new JArray(0, TurnOf(drawing)) };
        if (drawing.Until is not null)
        {
            actor["turn"] = Shake(-drawing.Degrees, start, end);
        }

        if (!drawing.IsBack && drawing.Grip is null)
        {
            var moves = (JArray)actor["move"]!; // Written above.
            foreach (var word in words.Where(word => Means(word.Text, drawing.Names)))
            {
                var at = voice + word.Second;
                moves.Add(Key(at, place));
                moves.Add(Key(at + 0.16, place + new Vector2(0, 44), "QuadOut"));
                moves.Add(Key(at + 0.34, place, "QuadIn"));
            }
        }

        return Lit(actor, drawing, box.Width * 0.75f);
    }

    /// <summary>What is about to go can't keep still, and less and less so.</summary>
    private static JArray Shake(float degrees, double start, double end)
    {
        const double Swing = 0.1;
        var keys = new JArray();
        for (var at = start; at < end; at += Swing)
        {
            var share = (at - start) / (end - start);
            keys.Add(new JArray(Round(at), Math.Round(degrees + ((keys.Count % 2 == 0 ? 1 : -1) * 12 * share), 1)));
        }

        return keys;
    }

    /// <summary>With the shadow that it throws, and the light in which it stands.</summary>
    private static JObject Lit(JObject actor, PropDrawing drawing, float width)
    {
        if (drawing.Tint is { } tint)
        {
            actor["colour"] = tint;
        }

        if (drawing.HasShadow)
        {
            (actor["ground"], actor["shadow"]) = (Math.Round(PlaceOf(drawing).Y), width);
        }

        return actor;
    }

    private static bool Means(string word, IReadOnlyList<string> names)
    {
        var plain = new string([.. word.ToLowerInvariant().Where(char.IsLetter)]);
        return names.Any(name => plain == name || plain == name + "s" || plain == name + "es");
    }
}
