using System.Collections.Concurrent;
using Google.Protobuf;
using Kivo.Rules;

namespace Kivo.Server.Learning;

/// <summary>All lessons and activities, read once from the pack's folder. While the service runs, only what an activity holds may change.</summary>
internal sealed class ContentPack
{
    private const string LessonsFile = "lessons.json";
    private const string QuestionsFile = "questions.json";
    private static readonly PackFile Empty = new("en-US", [], [], []);

    private readonly string? _folder;
    private readonly ConcurrentDictionary<int, Activity?> _activities = new();
    private readonly Dictionary<string, Lesson> _byId = [];
    private readonly Dictionary<int, int> _copies = [];
    private readonly Lazy<IReadOnlyDictionary<int, Lesson>> _byActivity;
    private readonly Lazy<IReadOnlyDictionary<string, LpWordTapper.Phase>> _questions;

    private ContentPack(string? folder)
    {
        _folder = folder;
        var file = folder is null ? Empty : PackReader.Read(folder, LessonsFile, PackFile.Read);
        Locale = file.Locale;
        Areas = file.Areas;
        Announcements = file.Announcements;
        Levels = [.. file.Paths.Select((path, index) => new Level(index + 1, path.Id, path.Title, path.Units))];
        Lessons = NumberLessons();
        _byActivity = new(() => Lessons.SelectMany(static lesson => lesson.Activities, static (lesson, activity) => (lesson, activity.Id))
            .DistinctBy(static place => place.Id).ToDictionary(static place => place.Id, static place => place.lesson));
        _questions = new(ReadQuestions);
        foreach (var area in Areas)
        {
            CheckArea(area);
        }
    }

    public string Locale { get; }

    public IReadOnlyList<Level> Levels { get; }

    /// <summary>In the order in which a child meets them, over all levels.</summary>
    public IReadOnlyList<Lesson> Lessons { get; }

    public IReadOnlyList<PackFile.Area> Areas { get; }

    public IReadOnlyList<PackFile.Announcement> Announcements { get; }

    /// <summary>What is wrong with activities that nobody can play.</summary>
    public IEnumerable<string> Damages =>
        _activities.Values.Select(static activity => activity?.Damage?.Message).OfType<string>().Order(StringComparer.Ordinal);

    public static ContentPack Load(string? folder) => new(folder);

    public Lesson? FindLesson(string id) => _byId.GetValueOrDefault(id);

    /// <summary>Also finds an activity that stands in no lesson, as long as it has its file.</summary>
    public Activity? FindActivity(int id) => _activities.GetOrAdd(id, ReadActivity);

    /// <summary>The first one that has it.</summary>
    public Lesson? LessonOf(int activity) => _byActivity.Value.GetValueOrDefault(activity);

    /// <summary>The number under which the houses have an activity that stands on the path more than once.</summary>
    public int ListedAs(int activity) => _copies.GetValueOrDefault(activity, activity);

    /// <summary>How moles ask for a word, by its text or the address of its picture.</summary>
    public LpWordTapper.Phase? FindQuestion(string word) => _questions.Value.GetValueOrDefault(word);

    /// <summary>As its file is now: whoever writes lessons sees them change in the running game.</summary>
    public Activity? OpenActivity(int id) => FindActivity(id) is { } known && Activity.WrittenAt(_folder!, id) > known.Written // A known one has a folder.
        ? _activities[id] = ReadActivity(id)
        : FindActivity(id);

    public Lesson? After(Lesson lesson) => Lessons.ElementAtOrDefault(lesson.Number);

    private List<Lesson> NumberLessons()
    {
        var lessons = new List<Lesson>();
        foreach (var level in Levels)
        {
            Require(level.Units.Count > 0, $"path \"{level.Id}\" needs a unit.");
            var numberInLevel = 0;
            foreach (var (unit, index) in level.Units.Select((unit, index) => (unit, index)))
            {
                Require(unit.Lessons.Count > 0, $"unit {index + 1} of path \"{level.Id}\" needs a lesson.");
                var endsLevel = index == level.Units.Count - 1;
                for (var i = 0; i < unit.Lessons.Count; i++)
                {
                    var endsUnit = i == unit.Lessons.Count - 1;
                    var entry = unit.Lessons[i];
                    var lesson = new Lesson
                    {
                        Id = entry.Id,
                        Name = entry.Title,
                        Level = level,
                        Unit = index,
                        UnitNumber = (lessons.LastOrDefault()?.UnitNumber ?? 0) + (i == 0 ? 1 : 0),
                        Number = lessons.Count + 1,
                        NumberInLevel = ++numberInLevel,
                        NumberInUnit = i + 1,
                        EndsUnit = endsUnit,
                        EndsLevel = endsUnit && endsLevel,
                        HasPortal = endsUnit && !(endsLevel && level == Levels[^1]),
                        Activities = [.. entry.Activities.Select(id => ActivityOf(id, $"lesson \"{entry.Id}\""))],
                        Chest = entry.Chest,
                    };
                    Check(lesson);
                    lessons.Add(lesson);
                }
            }
        }

        return lessons;
    }

    private void Check(Lesson lesson)
    {
        var name = $"lesson \"{lesson.Id}\"";
        Require(lesson.Id.Length > 0, $"lesson {lesson.Number} needs an id.");
        Require(_byId.TryAdd(lesson.Id, lesson), $"{name} stands there twice; an id is used once.");
        Require(lesson.Name.Length > 0, $"{name} needs a title.");
        Require(lesson.Activities.Count > 0, $"{name} needs an activity.");
        Require(lesson.Activities.Distinct().Count() == lesson.Activities.Count, $"{name} has an activity twice.");
        Require(lesson.Chest is null or { Tickets: > 0 }, $"the chest of {name} needs 1 ticket or more.");
    }

    private void CheckArea(PackFile.Area area)
    {
        var labels = area.Categories.Select(category => category.Label).ToHashSet();
        foreach (var entry in area.Activities)
        {
            var name = $"activity {entry.Id} of area \"{area.Label}\"";
            ActivityOf(entry.Id, $"area \"{area.Label}\"");
            Require(entry.Cost >= 0, $"{name} can't cost less than nothing.");
            foreach (var copy in entry.Copies)
            {
                _copies[copy] = entry.Id;
            }

            var unknown = entry.Categories.FirstOrDefault(label => !labels.Contains(label));
            Require(unknown is null, $"{name} names the category \"{unknown}\", which the area does not have.");
        }
    }

    /// <summary>One file that is lost must not keep a child from all others.</summary>
    private Activity ActivityOf(int id, string place) => FindActivity(id) ?? (_activities[id] = Activity.Damaged(
        _folder!, // Where there are lessons, there is a folder.
        id,
        new(LessonsFile, $"{place} names activity {id}, but there is no {Activity.FileOf(id)}.")))!; // Made just now.

    private Activity? ReadActivity(int id) => _folder is not null && File.Exists(Path.Combine(_folder, Activity.FileOf(id)))
        ? Activity.Read(_folder, id)
        : null;

    private IReadOnlyDictionary<string, LpWordTapper.Phase> ReadQuestions()
    {
        if (_folder is null || !File.Exists(Path.Combine(_folder, QuestionsFile)))
        {
            return new Dictionary<string, LpWordTapper.Phase>();
        }

        var round = PackReader.Read(_folder, QuestionsFile, static entry => JsonParser.Default.Parse<LpWordTapper.Round>(entry.Raw("round")));

        // What has no wrong answers is nothing for moles: all of them wear hats.
        var questions = new Dictionary<string, LpWordTapper.Phase>();
        foreach (var phase in round.Phases.Where(static phase => phase.IncorrectWords.Count > 0))
        {
            questions.TryAdd(phase.CorrectWord.Text, phase);
            questions.TryAdd(phase.CorrectWord.Image, phase);
        }

        return questions;
    }

    private static void Require(bool holds, string rule)
    {
        if (!holds)
        {
            throw new ContentPackException(LessonsFile, rule);
        }
    }
}
