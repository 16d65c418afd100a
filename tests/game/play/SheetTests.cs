using System.Collections.Concurrent;
using System.Globalization;
using App.Account.StandaloneVideo;
using App.Activities;
using App.NavigationObjects;
using Newtonsoft.Json.Linq;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Play;

/// <summary>No test: scripts/picture-every-game has it play the games of the real course, and lays out what was seen.</summary>
public sealed class SheetTests
{
    private const double DelayInSpeech = 0.9;

    // What a song names comes when its word is sung.
    private const double DelayInSongs = 1.9;

    private const string Arrival = "arrival-";

    private static readonly string Pack = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "..", "..", "..", "..", "..", "build", "content"));

    [Fact(Explicit = true)]
    public void Every_game_makes_a_sheet()
    {
        var folder = Environment.GetEnvironmentVariable("SHEETS") ?? throw new InvalidOperationException("SHEETS names no folder.");
        var wanted = (Environment.GetEnvironmentVariable("GAMES") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var files = Directory.GetFiles(Path.Combine(Pack, "activities")).Concat(Directory.GetFiles(Path.Combine(Pack, "content"), $"{Arrival}*.film", SearchOption.AllDirectories)).Order(StringComparer.Ordinal)
            .Where(file => wanted.Length == 0 || wanted.Any(Path.GetFileName(file).StartsWith));
        var (left, failed) = (new ConcurrentQueue<string>(files), new ConcurrentQueue<string>());

        // A game belongs to the thread on which it began.
        var threads = Enumerable.Range(0, Environment.ProcessorCount).Select(_ => new Thread(Play)).ToArray();
        Array.ForEach(threads, static thread => thread.Start());
        Array.ForEach(threads, static thread => thread.Join());
        Assert.Empty(failed);

        void Play()
        {
            while (left.TryDequeue(out var file))
            {
                var (number, activity) = (Path.GetFileNameWithoutExtension(file), JObject.Parse(File.ReadAllText(file)));
                var kind = (string?)activity["type"] ?? "FILM"; // Films are no activities.
                var sheet = new Sheet(Path.Combine(folder, $"{number}-{kind}.jpg".ToLowerInvariant()), $"{number} {activity["title"]}", kind == "SONG" ? DelayInSongs : DelayInSpeech);
                try
                {
                    if (number.StartsWith(Arrival, StringComparison.Ordinal))
                    {
                        Arrive(file, sheet);
                    }
                    else
                    {
                        PlayToItsEnd(int.Parse(number, CultureInfo.InvariantCulture), kind, sheet);
                    }
                }
#pragma warning disable CA1031 // The others have to be seen, too.
                catch (Exception fault)
#pragma warning restore CA1031
                {
                    failed.Enqueue($"{number}: {fault.Message}");
                }

                sheet.Save();
            }
        }
    }

    /// <summary>The film that greets a child in a world.</summary>
    private static void Arrive(string film, Sheet sheet)
    {
        using var home = new TestHome(static options => options with { ContentFolder = Pack });
        using var game = new GameHarness(home);
        game.RunUntilScene("LearningPath_Japan", 60);
        GlobalContext.Need<Navigator>().PushNamed("Video", new VideoNavigationParams { VideoUrl = film, NextScene = "LearningPathBridge" });
        game.RunUntilScene(VideoScene.Name);
        game.RunUntil(() => { sheet.Look(game, game.Said); return Scene.Active.Name != VideoScene.Name; }, 60, "the end of the film");
    }

    private static void PlayToItsEnd(int number, string kind, Sheet sheet)
    {
        using var home = new TestHome(static options => options with { ContentFolder = Pack });
        using var game = new GameHarness(home);
        game.OpenActivity(number, kind);
        var (activity, child, quietSince) = (game.Find<Activity>(), new SkilledChild(game), Time.Now);
        while (activity.IsAlive)
        {
            // It hears everybody out.
            game.RunUntil(() => { Look(); return !activity.IsAlive || (Time.Now - quietSince > 1 && child.DoSomething()); }, 120, SkilledChild.Deed);
            sheet.AddDeed(game);
            quietSince = Time.Now; // What it did is answered in a moment.
        }

        void Look()
        {
            var said = game.Said;
            quietSince = said.Count > 0 ? Time.Now : quietSince;
            sheet.Look(game, said);
        }
    }
}
