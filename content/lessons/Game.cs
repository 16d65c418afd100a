using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Reading;
using ContentPack.Speech;
using ContentPack.Stage;
using Google.Protobuf;
using Kivo.Rules;

namespace ContentPack.Lessons;

/// <summary>A game of a lesson, as its maker gets it.</summary>
public sealed class Game
{
    private readonly Course _course;
    private readonly Entry _entry;

    internal Game(Course course, World world, Lesson lesson, string kind, Entry entry)
    {
        (_course, World, Lesson, Kind, _entry) = (course, world, lesson, kind, entry);
        Number = course.Numbers.Of(lesson.Id, kind);
        Title = entry.Take("title") ?? lesson.Title;
        Sheet = ActivityFile.SheetOf(Number);
        Voices = new Voices(course.Speech, Sheet);
        Films = new StageFilms(course.Films, Sheet, world, script => course.Friends.FindStranger(script, this));
    }

    /// <summary>Of its activity. It never changes.</summary>
    public int Number { get; }

    /// <summary>As the worlds' files write it: "word_tapper".</summary>
    public string Kind { get; }

    public World World { get; }

    public Lesson Lesson { get; }

    public string Title { get; }

    /// <summary>Its drawing is still to be made; until then there is no such game.</summary>
    public bool IsLeftOut { get; set; }

    /// <summary>How hard it may be, by its place in the course.</summary>
    public Difficulty Difficulty => _course.DifficultyOf(this);

    /// <summary>Gives the addresses of spoken lines.</summary>
    public Voices Voices { get; }

    /// <summary>Makes films in which the friends talk and play.</summary>
    public StageFilms Films { get; }

    /// <summary>For pictures and sounds that only this game has.</summary>
    public CatalogSheet Sheet { get; }

    /// <summary>The game's entry in the form that its maker names: a record, or a list such as <c>IReadOnlyList&lt;Word&gt;</c>.</summary>
    /// <exception cref="SourceException">The entry has another form.</exception>
    public T Read<T>() => _entry.Read<T>() is var entry && entry is IReadOnlyList<Word> { Count: 0 }
        ? throw Mistake($"it needs words behind the colon: \"{Kind}: {string.Join(' ', World.Words.Take(3).Select(static word => word.Id))}\"")
        : entry;

    /// <summary>
    /// The word for a round in which more is read or asked than the word alone. Where pictures/sentences has a drawing of the
    /// whole text, that one is seen.
    /// </summary>
    public LpActivityV2.Word Show(Word word, string text)
    {
        var shown = word.ToContent();
        if (_course.Sentences.Find(text) is not { } name)
        {
            return shown;
        }

        _course.Shown.CheckSentence(name, text, word);
        shown.Image = $"picture_{name}";
        if (!Sheet.Addresses.Contains(shown.Image))
        {
            Sheet.AddText(shown.Image, $"pictures/{name}.svg", _course.Sentences.Draw(name));
        }

        return shown;
    }

    /// <summary>Tells the game which friends the child has met, by their hello.</summary>
    public void BringFriends()
    {
        foreach (var friend in _course.Friends.MetAt(this))
        {
            Voices.Add($"hello_{friend}", "Hello!", friend);
        }
    }

    /// <summary>To be thrown: it names the file, the lesson and the line.</summary>
    public SourceException Mistake(string rule) => _entry.Mistake(rule);

    /// <summary>Whether its entry speaks of the word.</summary>
    internal bool Names(Word word) => _entry.Names(word.Id);

    /// <summary>All that a usual game consists of. Stars, catalog and the picture on the path need not be thought of.</summary>
    /// <param name="content">The message of the game's kind.</param>
    /// <param name="thumbnail">Left out: a word of the world.</param>
    public IEnumerable<Product> Write(IMessage content, Word? thumbnail = null)
    {
        Complete(content);
        if (ContentRules.FindFaults(content).FirstOrDefault() is { } fault)
        {
            throw Mistake(fault); // Here its line is still known.
        }

        var picture = (thumbnail ?? _course.ThumbnailOf(this)).Picture;
        return
        [
            .. Sheet.IsEmpty ? [] : Sheet.Products,
            Thumbnail.Of(Number, _course.Sources.Emoji.DrawingOf(picture, $"content/worlds/{World.Id}.yaml", $"'{picture}'")),
            ActivityFile.Write(Number, Kind.ToUpperInvariant(), Title, content),
        ];
    }

    private void Complete(IMessage content)
    {
        var fields = content.Descriptor;
        if (fields.FindFieldByName("activity_scoring") is { } scoring && scoring.Accessor.GetValue(content) is null)
        {
            scoring.Accessor.SetValue(content, ActivityFile.Scoring);
        }

        if (Sheet.IsEmpty)
        {
            return;
        }

        var catalogs = fields.FindFieldByName("catalog_paths") ??
                       throw new InvalidOperationException($"{fields.Name} has no catalog: use Voices.PlaceOf, and files named by their place.");
        if (catalogs.Accessor.GetValue(content) is null)
        {
            catalogs.Accessor.SetValue(content, ActivityFile.CatalogOf(Number));
        }
    }
}
