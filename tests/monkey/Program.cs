using System.Diagnostics;
using System.Globalization;
using Kivo.Monkey;

// Plays at random in a real window: monkey SEED MINUTES FOLDER PROGRAM [SWITCHES...]. Started by scripts/play-at-random.
const int width = 1280;
const int height = 720;
var patience = TimeSpan.FromSeconds(30);
var longestStart = TimeSpan.FromMinutes(2);

var seed = int.Parse(args[0], CultureInfo.InvariantCulture);
var end = TimeSpan.FromMinutes(double.Parse(args[1], CultureInfo.InvariantCulture));
var folder = Directory.CreateDirectory(args[2]).FullName;
var data = Path.Combine(folder, "family");
var random = new Random(seed);
var watch = Stopwatch.StartNew();
var faults = 0;
var deeds = 0;
var starts = 0;
var earned = Earned.Read(data);
var places = new Places(args[Array.IndexOf(args, "--content") + 1], random);
using var hands = new Hands(width, height, random);

while (watch.Elapsed < end)
{
    starts++;
    using var game = new RunningGame(
        args[3],
        [.. args.Skip(4), .. places.Next(), "--window", $"{width}x{height}", "--data", data, "--bad-days", $"{seed + starts}"],
        Path.Combine(folder, "game.log"));
    Play(game, TimeSpan.FromSeconds(Math.Min(random.Next(20, 240), (end - watch.Elapsed).TotalSeconds)));
    game.Kill();
    var kept = Earned.Read(data);
    if (!kept.HasAllOf(earned))
    {
        Report(game, $"Something earned was lost: there were {earned}, and now there are {kept}");
    }

    earned = kept;
}

Console.WriteLine($"Seed {seed}: {deeds} deeds in {starts} starts, {earned}, {faults} faults. All of it stands in {folder}.");
return faults == 0 ? 0 : 1;

void Play(RunningGame game, TimeSpan length)
{
    var sinceStart = Stopwatch.StartNew();
    while (!game.IsReady && !game.HasEnded && sinceStart.Elapsed < longestStart)
    {
        Do(game); // A child doesn't wait for the start either.
    }

    if (!game.IsReady && !game.HasEnded)
    {
        Report(game, "Nothing to play opened");
        return;
    }

    var eyes = new Eyes();
    var playing = Stopwatch.StartNew();
    while (!game.HasEnded && playing.Elapsed < length)
    {
        Do(game);
        if (!eyes.SeesNewScreen() && eyes.SameFor.Elapsed > patience && !FindsWayOut(game, eyes))
        {
            Report(game, "A dead end: nothing changes, whatever is tapped");
            return;
        }
    }

    if (game.HasEnded)
    {
        Report(game, $"The game closed with code {game.ExitCode}");
    }
}

void Do(RunningGame game)
{
    deeds++;
    game.Note($"> {hands.DoSomething()}");
    Thread.Sleep(random.Next(10) == 0 ? 1500 : random.Next(250));
    foreach (var fault in game.TakeFaults())
    {
        Report(game, fault);
    }
}

bool FindsWayOut(RunningGame game, Eyes eyes)
{
    game.Note("> tap everywhere");
    var scenes = game.Scenes;
    for (var y = 20; y < height; y += 40)
    {
        hands.TapRow(y);
        Thread.Sleep(1500);

        // The same row may lead out and in again.
        if (eyes.SeesNewScreen() || game.Scenes > scenes)
        {
            return true;
        }
    }

    return false;
}

void Report(RunningGame game, string fault)
{
    faults++;
    var picture = Path.Combine(folder, $"fault-{faults}.png");
    Eyes.Keep(picture);
    game.Note($"FAULT {faults}: {fault}");
    Console.WriteLine($"Fault {faults} after {watch.Elapsed:mm\\:ss}: {fault}. Picture: {picture}");
}
