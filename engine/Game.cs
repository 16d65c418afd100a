using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// The running program. <see cref="Run"/> is its whole life, <see cref="Step"/> one sixtieth of a second of it. Game
/// code reaches its facilities through the static faces: <see cref="Time"/>, <see cref="Loop"/>, <see cref="Scene"/>,
/// <see cref="Assets"/> and so on. Each thread can run a game of its own, which is how tests run side by side.
/// </summary>
public sealed class Game : IDisposable
{
    public const float StepSeconds = 1f / 60;

    // A stall of a third of a second is made up for; what is longer is dropped, or the game would race.
    private const int MostStepsAFrame = 20;

    private const double SecondsForLastRequests = 1;

    // A flow may still have a wait before its last request.
    private const int StepsForLastWords = 3;

    [ThreadStatic]
    private static Game? _current;

    private readonly Dictionary<Type, object> _singles = [];
    private readonly SynchronizationContext? _contextBefore = SynchronizationContext.Current;
    static Game() => LoopFrames.BecomeDefault();

    public Game(Devices devices)
    {
        _current = this;
        SynchronizationContext.SetSynchronizationContext(Context);
        Devices = devices;
        Random = new Random(devices.Seed ?? Environment.TickCount);
        Pointers = new PointerDispatcher(Input);
        Pictures = new PictureMaker(devices.Window);
        Created?.Invoke();
    }

    /// <summary>For who comes along into a real game, to measure it. Raised on the game's own thread.</summary>
    internal static event Action? Created;

    /// <summary>
    /// Reads the library that draws, and the fonts it looks for, while the program does something else.
    /// </summary>
    public static void Prepare() => Loop.DropError(Background.Begin(static () => new SKPaint().Dispose()));

    /// <summary>The game of this thread.</summary>
    public static Game Current => _current ?? throw new InvalidOperationException("No game runs on this thread.");

    public static bool IsRunning => _current is not null;

    /// <summary>After the components heard of the end, before the last requests leave.</summary>
    public event Action? Quitting;

    public Devices Devices { get; }
    public bool IsQuitAsked { get; private set; }

    /// <summary>All have said good-bye. What still runs only comes to its end.</summary>
    internal bool HasQuit { get; private set; }

    internal float DeltaTime { get; private set; } = StepSeconds;
    internal double Now { get; private set; }
    internal long StepCount { get; private set; }
    internal Random Random { get; }
    internal LogBook Messages { get; } = new();
    internal LoopContext Context { get; } = new();
    internal Waits Waits { get; } = new();
    internal LoopFrames.Work FrameWork { get; } = new();
    internal RoutineScheduler Routines { get; } = new();
    internal Life Life { get; } = new();
    internal Scenes Scenes { get; } = new();
    internal InputState Input { get; } = new();
    internal PointerDispatcher Pointers { get; }
    internal TweenRunner Tweens { get; } = new();
    internal AnimationRunner Animations { get; } = new();
    internal ViewFollower Views { get; } = new();
    internal LayoutRunner Layouts { get; } = new();
    internal PictureMaker Pictures { get; }
    internal SoundStage Sounds { get; } = new();
    internal VideoStage Videos { get; } = new();

    /// <summary>The one object of that kind in this game. Takes the place of a static field.</summary>
    public T Single<T>() where T : class, new()
    {
        if (!_singles.TryGetValue(typeof(T), out var single))
        {
            single = new T();
            _singles[typeof(T)] = single;
        }

        return (T)single;
    }

    /// <summary>Opens the window and plays until somebody quits.</summary>
    public void Run()
    {
        var window = Devices.Window;
        window.Open();
        Pictures.TakeShapeOf(window);
        var last = Devices.Clock.RealSeconds;
        var owed = 1.0;
        var steps = 1;
        while (!IsQuitAsked)
        {
            var now = Devices.Clock.RealSeconds;
            owed = Math.Min(owed + ((now - last) / StepSeconds), MostStepsAFrame);
            last = now;
            steps = StepsDue(owed, steps);
            owed -= steps;
            window.ReadInput(Input);
            for (var i = 0; i < steps && !IsQuitAsked; i++)
            {
                Step();
            }

            Draw();
            var worked = Devices.Clock.RealSeconds - now;
            window.WaitForNextFrame(Math.Max(0, ((1 - owed) * StepSeconds) - worked));
        }

        Quit();
    }

    /// <summary>One step of the game, in the order that everything relies on.</summary>
    public void Step(float seconds = StepSeconds)
    {
        Tweens.CatchUp(DeltaTime);
        DeltaTime = seconds;
        Now += seconds;
        StepCount++;
        Waits.BeginStep();
        Messages.TellListeners();

        Input.BeginStep();
        Pointers.Step();
        Life.FixedUpdates();
        Routines.Step(RoutineSegment.FixedUpdate, seconds);
        Life.FirstStarts();
        Waits.Step(seconds);
        Context.RunPosted();
        FrameWork.Step();
        Life.Updates();
        Routines.Step(RoutineSegment.Update, seconds);
        Sounds.Step(seconds);
        Videos.Step(seconds);
        Tweens.Step(seconds);
        Views.Step(seconds); // Before the late updates, which may need to know what is seen.
        Life.LateUpdates();
        Routines.Step(RoutineSegment.LateUpdate, seconds);
        Animations.Step(seconds);
        Layouts.Step();
        Life.Bury();
        Scenes.ChangeIfAsked();
    }

    /// <summary>Draws what is to be seen, if anything changed. In the step that built a scene the old picture stays.</summary>
    public void Draw()
    {
        if (!Scenes.HasJustChanged)
        {
            Guard.Run(static game => game.Pictures.Draw(game.Devices.Window), this, "the drawing of the screen");
        }

        Waits.FrameWasDrawn();
    }

    /// <summary>Ends the loop after this step.</summary>
    public void AskToQuit() => IsQuitAsked = true;

    /// <summary>
    /// Says good-bye in the only order that loses nothing: components report their last events, the services send
    /// them, and requests under way get a second to arrive.
    /// </summary>
    public void Quit()
    {
        if (HasQuit)
        {
            return;
        }

        HasQuit = true;
        IsQuitAsked = true;
        Life.Quit();
        Guard.RunAll(Quitting, "the last messages");
        EndFlows(static () => Http.RunningCount > 0);
        Messages.TellListeners();
    }

    /// <summary>Lets flows come to their end: a wait or two, and as long as something is under way, but no longer than a second.</summary>
    internal void EndFlows(Func<bool> isUnderWay)
    {
        var end = Devices.Clock.RealSeconds + SecondsForLastRequests;
        for (var step = 0; (step < StepsForLastWords || isUnderWay()) && Devices.Clock.RealSeconds < end; step++)
        {
            Waits.BeginStep();
            Waits.Step(StepSeconds);
            Context.RunPosted();
            Devices.Window.WaitForNextFrame(0.005);
        }
    }

    /// <summary>
    /// No frame lasts exactly as long as a step. Keeping to the number of steps of the last frame while it is nearly
    /// right avoids the stutter of none in one frame and two in the next.
    /// </summary>
    internal static int StepsDue(double owed, int stepsBefore) =>
        Math.Abs(owed - stepsBefore) < 0.75 ? stepsBefore : Math.Max(0, (int)Math.Round(owed));

    /// <summary>Ends everything that this game holds.</summary>
    public void Dispose()
    {
        Quit();
        Scenes.DestroyAll();
        Videos.Dispose();
        Sounds.Dispose();
        Pictures.Dispose();
        foreach (var single in _singles.Values.OfType<IDisposable>().ToArray())
        {
            single.Dispose();
        }

        Devices.Dispose();
        SynchronizationContext.SetSynchronizationContext(_contextBefore);
        _current = null;
    }
}
