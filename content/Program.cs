using System.Diagnostics;
using System.Globalization;
using ContentPack;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Rules;
using ContentPack.Speech;

// Makes the content pack: build-content [FOLDER]. A second run only makes what has changed.
// build-content --watch [FOLDER] stays awake: what a teacher changes is in the pack within a second.
// build-content --check FOLDER only looks whether everything that the lessons name is there and can be played.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture; // The same pack in every country.
var watch = Stopwatch.StartNew();
var silent = ""; // The lines that nobody has recorded yet.
switch (args)
{
    case ["--check", var finished]:
        return Try(() => Check(new FinishedPack(finished), isNew: false)) ? 0 : 1;
    case ["--watch"] or ["--watch", not ['-', ..]]:
        Watch(args.ElementAtOrDefault(1));
        return 0;
    case [] or [not ['-', ..]]:
        return Try(() => Make(args.FirstOrDefault())) ? 0 : 1;
    default:
        Console.Error.WriteLine("Usage: build-content [FOLDER], build-content --watch [FOLDER] or build-content --check FOLDER");
        return 2;
}

// False for a mistake in a source, which is told to whoever wrote it, and for what a computer lacks.
static bool Try(Func<bool> work)
{
    try
    {
        return work();
    }
    catch (Exception e) when (MistakeIn(e) is { } mistake)
    {
        Console.Error.WriteLine(mistake.Message);
        return false;
    }
    catch (Exception e) when (NotReadyException.Behind(e) is { } trouble)
    {
        Console.Error.WriteLine(trouble.Message);
        return false;
    }
    catch (Exception e) when (e.GetBaseException() is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(e.GetBaseException().Message); // A file has gone, or another program has it in its hands.
        return false;
    }
}

// What is read on several processors fails with a collection.
static SourceException? MistakeIn(Exception e) =>
    e as SourceException ?? (e as AggregateException)?.Flatten().InnerExceptions.OfType<SourceException>().FirstOrDefault();

static void Tell(string step) => Console.Error.WriteLine($"Content: {step}.");

bool Make(string? asked)
{
    var sources = Sources.Find();
    var folder = Path.GetFullPath(asked ?? Path.Combine(sources.Folder, "..", "build", "content"));
    using var turn = Turn.Await(Path.Combine(sources.Folder, "..", "build", "turn"), Tell);
    sources.Packages.Prepare(Tell);
    var course = Course.Read(sources);
    var made = new Workshop(folder, Tell).Make(Pack.From(course));
    if (course.Numbers.Save())
    {
        Tell("new games got their numbers in content/numbers.json, which belongs into the next commit");
    }

    if (!Check(new FinishedPack(folder), isNew: true))
    {
        return false;
    }

    foreach (var game in course.Games.Where(static game => game.IsLeftOut))
    {
        Tell($"the {game.Kind} of lesson \"{game.Lesson.Id}\" is left out until somebody draws it; content/README.md tells where its drawing belongs");
    }

    foreach (var doubt in course.Doubts.Select(static doubt => doubt.Message).Distinct().Order(StringComparer.Ordinal))
    {
        Console.Error.WriteLine(doubt);
    }

    var missing = course.Speech.Missing.Select(static line => $"{line.Speaker}: {line.Text}").ToArray();
    silent = string.Join('\n', missing);
    if (missing.Length > 0)
    {
        Tell($"{missing.Length} lines are silent, as nobody has recorded them yet; content/tools/record-voices does. " +
            $"They stand in {Path.Combine(folder, SpokenLines.MissingFile)}");
        foreach (var unknown in course.Speech.FindUnknownWords())
        {
            Console.Error.WriteLine(unknown.Message);
        }
    }

    Tell($"{made} files made in {watch.Elapsed.TotalSeconds:0.0} s, everything is ready in {folder}");
    return true;
}

void Watch(string? asked)
{
    using var changed = new AutoResetEvent(initialState: true);
    using var files = new FileSystemWatcher(Sources.Find().Folder) { IncludeSubdirectories = true };
    files.Changed += Notice;
    files.Created += Notice;
    files.Deleted += Notice;
    files.Renamed += Notice;
    files.EnableRaisingEvents = true;
    var spoken = "";
    while (changed.WaitOne())
    {
        Thread.Sleep(50); // An editor writes a file in several steps.
        changed.Reset();
        watch.Restart();
        Try(() => Make(asked)); // Where an editor had a file in its hands, its end brings the next turn.

        // The recordings are changes, too, and bring the next turn. What can't be spoken is tried once.
        if (silent != spoken)
        {
            spoken = silent;
            if (silent.Length > 0)
            {
                Tell("speaking what is new");
                using var recorder = Process.Start("dotnet", ["run", "--project", Path.Combine(Sources.Find().Folder, "tools", "recorder")]);
                recorder.WaitForExit();
            }
        }

        Tell("waiting for the next change; Ctrl+C ends this");
    }

    // Whatever is built or fetched in there is no source.
    void Notice(object sender, FileSystemEventArgs file)
    {
        if (file.Name?.Split(Path.DirectorySeparatorChar)[0] is not ("bin" or "obj" or "node_modules"))
        {
            changed.Set();
        }
    }
}

bool Check(FinishedPack pack, bool isNew)
{
    var faults = pack.FindFaults(isNew).ToArray();
    foreach (var fault in faults)
    {
        Console.Error.WriteLine(fault);
    }

    Tell(faults.Length > 0
        ? $"{faults.Length} faults in {pack.Activities.Count} activities"
        : $"{pack.Activities.Count} activities of {pack.LessonEntries.Count()} lessons have everything that they name ({watch.Elapsed.TotalSeconds:0.0} s)");
    return faults.Length == 0;
}
