using System.Diagnostics;
using ContentPack;
using ContentPack.Building;
using ContentPack.Rules;

// Makes the content pack: build-content [FOLDER]. A second run only makes what has changed.
var watch = Stopwatch.StartNew();
try
{
    var sources = Sources.Find();
    var folder = Path.GetFullPath(args.FirstOrDefault() ?? Path.Combine(sources.Folder, "..", "build", "content"));
    sources.Packages.Prepare(Tell);
    var made = new Workshop(folder, Tell).Make(Pack.From(sources));
    var faults = new FinishedPack(folder).FindFaults().ToArray();
    if (faults.Length > 0)
    {
        Console.Error.WriteLine(string.Join('\n', (object[])faults));
        return 1;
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
