/*
 * Runs inside the game and measures how smoothly picture books turn and wind. Play waits for the
 * learning path, then opens, measures and leaves one book after the other, and quits the game at
 * the end. Read goes through a book in rounds: Turn plays across the edge of a page and takes the
 * times that PictureWatch has noted, while Wind jumps to a spread and waits for its pictures. The
 * watch is shared by all books, so Turn empties its list before each measurement.
 */
using System.Diagnostics;
using System.Globalization;
using App.Activities.Books.Pages;
using App.Activities.Books.Player;
using App.Activities.Objects;
using App.Loading;
using App.Pressable.Scripts.Interfaces;
using BookPlayer.Scripts.Bookplayer;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;
using Zerin.Navigation;
using Zerin.State;

namespace Zerin.Engine.Bench;

/// <summary>
/// Comes along into the real game, turns every page of every picture book, and winds to all of them. Each is done three times, and
/// of each picture the best time counts: whatever else the computer does slows down now this one, now that one.
/// </summary>
internal sealed class BookReader
{
    private const int Rounds = 3;
    /// <summary>
    /// A turn is approached from 0.8 seconds before. Pictures count from about 0.1 seconds before
    /// it until 0.75 seconds after.
    /// </summary>
    private const double SecondsBeforeTurn = 0.8;
    private const double SecondsOfTurn = 0.75;

    private readonly CancellationToken _ct = Application.RunToken;
    private readonly PictureWatch _watch = new();

    public async Task Play()
    {
        await Loop.Until(Companion.IsOnPath, _ct);
        // Its IsOver gives false every time, so it is added once and serves all the books.
        Game.Current.Waits.Add(_watch);
        foreach (var number in Companion.NumbersOf("BOOK"))
        {
            await Open(number);
            await Read(Find<IECSBookPlayerAPIService>());
            Scene.FindAll<IPressable>().First().Press();
            await Loop.Until(Companion.IsOnPath, _ct);
        }

        Application.Quit();
    }

    /// <summary>
    /// Looked up anew at each call, since the context belongs to the book that is open. Single
    /// throws unless there is exactly one.
    /// </summary>
    private static T Find<T>() where T : class => Scene.FindAll<BookPlayerContext>().Single().Services.Resolve<T>();

    private async Task Open(int number)
    {
        await GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT);
        GlobalContext.Need<Navigator>().PushNamed("BOOK", new ActivityNavigationObject
        {
            ActivityId = number,
            ActivityType = "BOOK",
            EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
        });
        await Loop.Until(static () => Scene.FindAll<IPressable>().Any() && !GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp(), _ct);
        Scene.FindAll<Button>().First(static button => button.Node is { Name: "ReadToMe", ActiveInTree: true }).Click();
        // Only a clock that has passed one second shows that the book is really playing.
        await Loop.Until(static () => Find<IECSTimelineController>().GetTimeValue() > 1, _ct);
    }

    private async Task Read(IECSBookPlayerAPIService book)
    {
        var spreads = book.EntitiesContainingType("pageSpread", "time");
        // The start of the first spread and the end of each: spreads from 2 to 6 and 6 to 11 give
        // turns at 2, 6 and 11.
        var turns = spreads.Select(static spread => TimeWindow.Of(spread).End).Prepend(TimeWindow.Of(spreads[0]).Start).ToArray();
        var turning = new IReadOnlyList<double>[turns.Length];
        var winding = new double[spreads.Length];
        // So that the first round's time is always the smaller one.
        Array.Fill(winding, double.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            for (var i = 0; i < turns.Length; i++)
            {
                var pictures = await Turn(turns[i]);
                // Compared picture by picture. Zip ends with the shorter list: 16, 40, 17 and then
                // 20, 15 leave 16, 15.
                turning[i] = round == 0 ? pictures : [.. turning[i].Zip(pictures, Math.Min)];
            }

            // Five spreads are visited in the order 0, 4, 1, 3, 2.
            for (var i = 0; i < spreads.Length; i++)
            {
                // To and fro, so that nothing of the page is there yet.
                var far = i % 2 == 0 ? i / 2 : spreads.Length - 1 - (i / 2);
                winding[far] = Math.Min(winding[far], await Wind(book, spreads[far]));
            }
        }

        Figure.Print($"{book.BookName}: slowest picture of a turn", turning.Max(static pictures => pictures.Max()), "ms", 16);
        Figure.Print("  slowest way to a page", winding.Max(), "ms", 100);
    }

    /// <summary>Gives the milliseconds of each picture.</summary>
    private async Task<IReadOnlyList<double>> Turn(double time)
    {
        var clock = Find<IECSTimelineController>();
        // Asked again until the player accepts the jump.
        await Loop.Until(() => Find<IECSBookPlayerUIViewController>().JumpToTime(0, time - SecondsBeforeTurn, pingImageService: true), _ct);
        await Loop.Until(() => clock.GetTimeValue() >= time - 0.1, _ct);
        // Emptied only once the clock is near the turn, so that the pictures drawn during the jump
        // don't count.
        _watch.Pictures.Clear();
        await Loop.Until(() => clock.GetTimeValue() >= time + SecondsOfTurn, _ct);
        // A copy, because the next turn empties the watch's list.
        return [.. _watch.Pictures];
    }

    /// <summary>Gives the milliseconds until both pages are seen with all their pictures.</summary>
    private async Task<double> Wind(IECSBookPlayerAPIService book, Entity spread)
    {
        string?[] pages = [spread.Read("pageSpread", "left_content"), spread.Read("pageSpread", "right_content")];
        // Collects the images whose parent is one of the two pages. This is done before the jump,
        // so that the search isn't measured.
        var pictures = book.EntitiesContainingType("parent", "image").Where(picture => pages.Contains(picture.Read("parent", "uuid")))
            .Select(static picture => Find<BookObjects>().Pictures[picture.Uuid].Need<SpriteRenderer>()).ToArray();
        var begun = 0L;
        await Loop.Until(
            () =>
            {
                // Set anew at each try, so that time counts only from the jump that was accepted.
                begun = Stopwatch.GetTimestamp();
                return Find<IECSBookPlayerUIViewController>().JumpToTime(0, TimeWindow.Of(spread).Start + SecondsOfTurn, pingImageService: true);
            },
            _ct);
        // A spread without images passes at once, and its time then ends with the frame.
        await Loop.Until(() => pictures.All(static picture => picture.Sprite is not null), _ct);
        await Loop.EndOfFrame();
        var milliseconds = Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
        // The time is already taken, so this rest isn't part of it.
        await Loop.Seconds(0.5, _ct);
        return milliseconds;
    }

    /// <summary>How long each picture takes, from the beginning of its step until it is shown.</summary>
    private sealed class PictureWatch : Wait
    {
        private readonly End _end;
        private double _begun;

        public PictureWatch() => _end = new(this);

        public List<double> Pictures { get; } = [];

        /// <summary>In milliseconds, but for those in which other programs had the processor.</summary>
        private static double Now => Stopwatch.GetElapsedTime(0).TotalMilliseconds -
            (double.Parse(File.ReadAllText("/proc/thread-self/schedstat").Split(' ')[1], CultureInfo.InvariantCulture) / 1e6);

        public override bool IsOver(float stepSeconds)
        {
            // Zero means that no picture is under way. If several steps come before one picture,
            // the time runs from the first of them.
            if (_begun == 0)
            {
                // Now takes off the time that the reading thread has waited for a processor, so
                // both readings have to come from the same thread.
                _begun = Now;
                Game.Current.Waits.AddForPicture(_end);
            }

            return false;
        }

        private sealed class End(PictureWatch watch) : Wait
        {
            public override void Finish()
            {
                watch.Pictures.Add(Now - watch._begun);
                watch._begun = 0;
            }
        }
    }
}
