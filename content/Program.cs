using System.Diagnostics;
using ContentPack;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Rules;
using ContentPack.Speech;

// Makes the content pack: build-content [FOLDER]. A second run only makes what has changed.
var watch = Stopwatch.StartNew();
try
{
    var sources = Sources.Find();
    var folder = Path.GetFullPath(args.FirstOrDefault() ?? Path.Combine(sources.Folder, "..", "build", "content"));
    sources.Packages.Prepare(Tell);
    var course = Course.Read(sources);
    var made = new Workshop(folder, Tell).Make(Pack.From(course));
    if (course.Numbers.Save())
    {
        Tell("new games got their numbers in content/numbers.json, which belongs into the next commit");
    }

    var faults = new FinishedPack(folder).FindFaults().ToArray();
    if (faults.Length > 0)
    {
        Console.Error.WriteLine(string.Join('\n', (object[])faults));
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
catch (SourceException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

static void Tell(string step) => Console.Error.WriteLine($"Content: {step}.");
