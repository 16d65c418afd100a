using System.Diagnostics;
using ContentPack;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Rules;
using ContentPack.Speech;

// Makes the content pack: build-content [FOLDER]. A second run only makes what has changed.
// build-content --check FOLDER only looks whether everything that the lessons name is there and can be played.
var watch = Stopwatch.StartNew();
try
{
    if (args is ["--check", var finished])
    {
        return Check(new FinishedPack(finished)) ? 0 : 1;
    }

    if (args is [['-', ..], ..])
    {
        Console.Error.WriteLine("Usage: build-content [FOLDER], or build-content --check FOLDER");
        return 2;
    }

    var sources = Sources.Find();
    var folder = Path.GetFullPath(args.FirstOrDefault() ?? Path.Combine(sources.Folder, "..", "build", "content"));
    sources.Packages.Prepare(Tell);
    var course = Course.Read(sources);
    var made = new Workshop(folder, Tell).Make(Pack.From(course));
    if (course.Numbers.Save())
    {
        Tell("new games got their numbers in content/numbers.json, which belongs into the next commit");
    }

    if (!Check(new FinishedPack(folder)))
    {
        return 1;
    }

    var missing = course.Speech.Missing.ToArray();
    if (missing.Length > 0)
    {
        Tell($"{missing.Length} lines are silent, as nobody has recorded them yet; content/tools/record-voices does. They stand in {Path.Combine(folder, SpokenLines.MissingFile)}");
    }

    Tell($"{made} files made in {watch.Elapsed.TotalSeconds:0.0} s, everything is ready in {folder}");
    return 0;
}
catch (Exception e) when (MistakeIn(e) is { } mistake)
{
    Console.Error.WriteLine(mistake.Message);
    return 1;
}

// What is read on several processors fails with a collection.
static SourceException? MistakeIn(Exception e) => e as SourceException ?? (e as AggregateException)?.Flatten().InnerExceptions.OfType<SourceException>().FirstOrDefault();

static void Tell(string step) => Console.Error.WriteLine($"Content: {step}.");

bool Check(FinishedPack pack)
{
    var faults = pack.FindFaults().ToArray();
    foreach (var fault in faults)
    {
        Console.Error.WriteLine(fault);
    }

    Tell(faults.Length > 0
        ? $"{faults.Length} faults in {pack.Activities.Count} activities"
        : $"{pack.Activities.Count} activities of {pack.LessonEntries.Count()} lessons have everything that they name ({watch.Elapsed.TotalSeconds:0.0} s)");
    return faults.Length == 0;
}
