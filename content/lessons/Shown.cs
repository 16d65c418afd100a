using System.Globalization;
using System.Xml.Linq;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Stage;
using SkiaSharp;

namespace ContentPack.Lessons;

/// <summary>
/// What is seen in a drawing, by the words of the course. Whatever a drawing is called is compared with this: a slip would teach a
/// child a wrong word, or call its right answer wrong. <see cref="Told"/> looks at what is read or asked beside it.
/// </summary>
public sealed class Shown
{
    private readonly Course _course;

    internal Shown(Course course) => _course = course;

    /// <summary>The word that a drawing shows in place of the one that is meant; null where it can be that one.</summary>
    public Word? FindOther(string drawing, Word meant)
    {
        var name = NameOf(drawing);
        if (meant.IsNamedIn(name))
        {
            return FindInside($"pictures/{drawing}.svg", meant);
        }

        return _course.AllWords.Where(other => !meant.IsNamedIn(other.Text) && IsShown(other))
            .MaxBy(other => (other.Picture == drawing, other.IsItselfNamedIn(name)));

        // There is a box of juice: what is of another kind only belongs to it.
        bool IsShown(Word other) =>
            other.Picture == drawing || other.Text.Equals(name, StringComparison.OrdinalIgnoreCase) ||
            (other.Category == meant.Category && other.IsNamedIn(name));
    }

    /// <summary>What a sentence tells of is in its drawing; beside a question, what it is asked about.</summary>
    /// <exception cref="SourceException">It seems to be the drawing of another sentence.</exception>
    internal void CheckSentence(string drawing, string text, Word about) =>
        CheckIsIn($"pictures/sentences/{drawing}.svg", text, (text.EndsWith('?') ? [] : _course.Told.ThingsIn(text)).DefaultIfEmpty(about));

    /// <exception cref="SourceException">The drawing lacks something that a child is told of beside it, so it seems to be another one.</exception>
    internal void CheckIsIn(string file, string text, params IEnumerable<Word> told)
    {
        var things = ThingsIn(file).ToArray();
        if (told.FirstOrDefault(word => !IsIn(things, word)) is { } missing)
        {
            var there = string.Join(", ", things.DefaultIfEmpty("nothing with a name"));
            var wayOut = $"where its own shapes show it, its first line says data-shows=\"{missing.Text}\"";
            throw new SourceException($"content/{file}", "", $"\"{text}\" needs the {missing.Text} in its drawing, where there is only {there}; {wayOut}");
        }
    }

    /// <exception cref="SourceException">Something in a scene has the name of something else, or can't be seen.</exception>
    internal void Check(SceneDrawing scene, string file)
    {
        if (scene.Things.Find(thing => !new SKRect(0, 0, scene.Width, scene.Height).Contains(thing.Middle.X, thing.Middle.Y)) is { } lost)
        {
            var rule = $"it lies outside of the scene, which is {scene.Width} wide and {scene.Height} high";
            throw new SourceException($"content/{file}", $"word=\"{lost.Word}\"", rule);
        }

        foreach (var (drawing, id) in scene.Called)
        {
            if (FindMistake(drawing, id) is { } mistake)
            {
                throw new SourceException($"content/{file}", $"name=\"{drawing}\"", mistake);
            }
        }
    }

    private string? FindMistake(string drawing, string id)
    {
        var meant = _course.FindWord(id);
        var other = meant is null ? _course.AllWords.FirstOrDefault(word => word.Picture == drawing) : FindOther(drawing, meant);
        if (other is not null && (meant is null || !_course.Alike.ArePictures(other, meant)))
        {
            return $"this shows the {other.Text}, but a child hears \"{id}\"; write word=\"{other.Id}\"";
        }

        // No lesson teaches the rooster, and yet it is no duck.
        var called = id.Replace('_', ' ');
        var names = meant is null ? [called] : _course.Alike.NamesOf(meant);
        return meant?.Picture == drawing || names.Any(name => NameOf(drawing).Contains(name, StringComparison.OrdinalIgnoreCase))
            ? null : $"a child hears \"{called}\" here; if that is what this shows, write data-shows=\"{called}\" behind its name";
    }

    private static bool IsIn(string[] things, Word word) => things.Any(thing => thing == word.Picture || word.IsNamedIn(NameOf(thing)));

    /// <summary>In words: "keycap-2" shows a two.</summary>
    private static string NameOf(string drawing) => string.Join(' ', drawing.Split('-').Select(static part =>
        int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? SeenAndSaid.Numbers.ElementAtOrDefault(number - 1) ?? part : part));

    /// <summary>Whoever stands in a drawing of our own, where the one that is meant doesn't: it was saved under a wrong name.</summary>
    private Word? FindInside(string file, Word meant)
    {
        string[] things = File.Exists(_course.Sources.PathOf(file)) ? [.. ThingsIn(file)] : [];
        return things.Length == 0 || IsIn(things, meant with { AlsoSaid = null })
            ? null : _course.AllWords.FirstOrDefault(other => other.Category == meant.Category && Array.Exists(things, thing => Shows(thing, other)));

        static bool Shows(string thing, Word other) => thing == other.Picture || NameOf(thing) == other.Text;
    }

    /// <summary>What stands in a drawing by name, and what its own shapes say that they show.</summary>
    private IEnumerable<string> ThingsIn(string file) => XDocument.Load(_course.Sources.PathOf(file)).Descendants()
        .SelectMany(static shape => new[] { shape.Attribute("name")?.Value, shape.Attribute("data-shows")?.Value }).OfType<string>()
        .SelectMany(thing => thing.StartsWith("sentences/", StringComparison.Ordinal) ? ThingsIn($"pictures/{thing}.svg") : [thing]);
}
