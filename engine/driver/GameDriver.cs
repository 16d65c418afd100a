using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Plays the real game without window, sound device or waiting, as fast as it can step. Taps enter where the window's
/// do and pass the same tests, so that what a child can't touch, this can't either. A node is named by its name, by the
/// text that is to be read on it, or handed over.
/// </summary>
public class GameDriver : IDisposable
{
    private const int StepsOfADrag = 12;
    private const int StepsOfATouch = 6;
    private const int StepsOfStillness = 30;
    private const int MostTurns = 50;
    private const double RealStepSeconds = 0.001;

    private static readonly Vector2 Slip = new(9, -9);

    private readonly DriverWindow _window;
    private readonly List<LogEntry> _errors = [];
    private readonly List<string> _openedPages = [];
    private GameReport? _report;
    private Node? _touched;

    /// <param name="change">Puts other devices in the place of the driver's own.</param>
    /// <param name="width">Width of the window that isn't there.</param>
    public GameDriver(Func<Devices, Devices>? change = null, int width = 1920, int height = 1080)
    {
        _window = new DriverWindow(Clock, width, height);
        var devices = new Devices
        {
            Clock = Clock,
            Window = _window,
            Http = Network,
            Microphone = Microphone,
            Platform = new Platform(PlatformKind.Linux),
            Seed = 1,
            OpenPage = page =>
            {
                _openedPages.Add(page.AbsoluteUri);
                return Task.FromResult(true);
            },
        };
        Game = new Game(change?.Invoke(devices) ?? devices);
        Log.Logged += RememberError;
    }

    public Game Game { get; }
    public StepClock Clock { get; } = new();
    public TestNetwork Network { get; } = new();
    public TestMicrophone Microphone { get; } = new();

    /// <summary>
    /// Has pictures drawn as for a window, where only what has changed is drawn again, and every tenth also whole. An error is
    /// logged when the two differ by a pixel.
    /// </summary>
    public bool ComparesPictures
    {
        get => _window.ComparesPictures;
        set => _window.ComparesPictures = value;
    }

    /// <summary>What taps and drags: the left mouse button, or a finger with any other number.</summary>
    public long Hand { get; init; } = InputState.Mouse;

    /// <summary>Errors logged so far.</summary>
    public IReadOnlyList<LogEntry> Errors => _errors;

    /// <summary>Web pages that the game opened in the system's browser.</summary>
    public IReadOnlyList<string> OpenedPages => _openedPages;

    /// <summary>What sounds now, also where it can't be heard.</summary>
    public IReadOnlyList<SoundingClip> Sounds => [.. Game.Sounds.Sounding];

    /// <summary>The sentences that are being said or sung, also in films.</summary>
    public IReadOnlyList<string> Said => [.. Game.Sounds.Said, .. Game.Videos.Said];

    public void Step(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            StepOnce(Game.StepSeconds);
        }
    }

    /// <summary>One step of an odd length.</summary>
    public void StepOnce(float seconds)
    {
        Clock.Advance(seconds, Game.Single<Background>().RunningCount > 0 ? RealStepSeconds : null);
        Microphone.Step(seconds);
        Game.Step(seconds);
        Game.Draw();
    }

    /// <summary>Plays on for a while of game time.</summary>
    public void Run(double seconds)
    {
        for (var end = Game.Now + seconds - (Game.StepSeconds / 2); Game.Now < end;)
        {
            DriverWindow.GiveTime(RealStepSeconds);
            Step();
        }
    }

    /// <summary>
    /// Plays on until something is the case, and fails when it isn't after that game time. While a real server or decoder
    /// is at work only real time counts, so that a busy machine changes nothing. The condition may also do something for it:
    /// what it plays itself counts.
    /// </summary>
    public void RunUntil(Func<bool> condition, double maxSeconds = 10, string what = "what the test waits for")
    {
        for (var (left, before) = (maxSeconds, Game.Now); !condition(); before = Game.Now)
        {
            left -= Game.Now - before;
            if (left <= 0)
            {
                throw new TimeoutException($"After {maxSeconds} seconds {what} has not come. {Describe()}");
            }

            left -= DriverWindow.GiveTime(RealStepSeconds) ? RealStepSeconds : Game.StepSeconds;
            Step();
        }
    }

    /// <summary>What is on the screen, and what went wrong last.</summary>
    public string Describe() =>
        $"The scene is '{Scene.Active.Name}' and reads: {string.Join(" | ", VisibleTexts().Take(20))}. " +
        (Sounds.Count == 0 ? "" : $"These sound: {string.Join(", ", Sounds.Select(static sound => sound.Clip))}. ") +
        (_touched is null ? "" : $"The last press touched '{_touched}'. ") +
        (_errors.Count == 0 ? "No error was logged." : $"The last error: {_errors[^1].Text}");

    /// <summary>Plays on until nothing is on its way any more: no answer, no picture, no sound.</summary>
    public void RunUntilStill()
    {
        var stillSteps = 0;
        RunUntil(
            () =>
            {
                stillSteps = Game.Single<Background>().RunningCount > 0 ? 0 : stillSteps + 1;
                return stillSteps > StepsOfStillness;
            },
            what: "the last answer or picture");
    }

    /// <summary>An active node by its name, or by the text that is to be read on it.</summary>
    public Node Find(string name) =>
        TryFind(name) ?? throw new InvalidOperationException($"There is no '{name}'. {Describe()}");

    public Node? TryFind(string name) => Scene.Find(name) ?? Scene.FindAll<Label>()
        .FirstOrDefault(label => label.IsActive && label.Text == name && IsShown(label.Node))?.Node;

    /// <summary>The first active component of that kind.</summary>
    public T Find<T>() where T : class => Scene.FindAll<T>().FirstOrDefault() ??
        throw new InvalidOperationException($"There is no {typeof(T).Name}. {Describe()}");

    /// <summary>Whether a text with these words is to be read somewhere.</summary>
    public bool Reads(string words) => VisibleTexts().Any(text => text.Contains(words, StringComparison.Ordinal));

    /// <summary>Presses at a point of the virtual screen. Ends with the step in which the game hears of it.</summary>
    public void Press(Vector2 place, long? finger = null)
    {
        if (!IsOnScreen(place))
        {
            throw new InvalidOperationException($"No finger reaches {place}, beyond the screen. {Describe()}");
        }

        Game.Input.AddMove(place, finger ?? Hand);
        _touched = Game.Pointers.Targets.At(place);
        Game.Input.AddPress(place, finger ?? Hand);
        Step();
    }

    public void Press(Node node) => Press(PlaceOf(node));

    public void Press(string name) => Press(Find(name));

    /// <summary>Drags what was pressed. Where nothing is, only the mouse can move.</summary>
    public void Move(Vector2 place, long? finger = null)
    {
        Game.Input.AddMove(place, finger ?? (Pointer.IsHeld ? Hand : InputState.Mouse));
        Step();
    }

    public void Move(Node node) => Move(PlaceOf(node));

    /// <summary>Turns the mouse wheel where the pointer is: up and to the right are positive.</summary>
    public void TurnWheel(Vector2 turns)
    {
        Game.Input.AddWheel(turns);
        Step();
    }

    /// <summary>Turns the wheel over a list until the thing in it can be touched. False when it stays out of reach.</summary>
    public bool ScrollTo(Node node)
    {
        if (node.GetAbove<ScrollView>() is { } list)
        {
            var (middle, before) = (PlaceOf(list.Node), new Vector2(float.NaN));
            for (var turn = 0; turn < MostTurns && !IsReady(node) && PlaceOf(node) != before; turn++)
            {
                before = PlaceOf(node);
                Move(middle);
                TurnWheel(new(Math.Sign(middle.X - before.X), Math.Sign(before.Y - middle.Y)));
            }
        }

        return IsReady(node);
    }

    public void Release(Vector2? place = null, long? finger = null)
    {
        Game.Input.AddRelease(place ?? Pointer.Position, finger ?? Hand);
        Step();
    }

    public void Click(Vector2 place)
    {
        Press(place);
        if (Hand != InputState.Mouse)
        {
            // It rests for a moment, and slips by two millimetres.
            Step(StepsOfATouch);
            place += Slip;
            Move(place);
        }

        Release(place);
    }

    public void Click(Node node) => Click(PlaceOf(node));

    public void Click(string name) => Click(Find(name));

    /// <summary>A finger meets the thing itself, a part of it or, for a text, the control that it stands on.</summary>
    public bool IsReady(Node node)
    {
        var place = PlaceOf(node);
        var touched = IsOnScreen(place) ? Game.Pointers.Targets.At(place) : null;
        var control = touched?.GetAbove<Control>();
        return touched is not null && control?.CanBeUsed != false &&
               (node.Branch().Contains(touched) || control?.Node.Branch().Contains(node) == true);
    }

    /// <summary>Plays on until it stands still and a finger can reach it, then clicks it.</summary>
    public void ClickWhenReady(string name, double maxSeconds = 10)
    {
        var before = new Vector2(float.NaN);
        RunUntil(
            () =>
            {
                var place = TryFind(name) is { } node && IsReady(node) ? PlaceOf(node) : new(float.NaN);
                var isStill = Vector2.Distance(place, before) < 1;
                before = place;
                return isStill;
            },
            maxSeconds,
            $"'{name}', ready to be clicked,");
        Click(name);
    }

    /// <summary>Presses, moves as a finger does, and releases.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        Press(from);
        for (var i = 1; i <= StepsOfADrag; i++)
        {
            Move(Vector2.Lerp(from, to, i / (float)StepsOfADrag));
        }

        Release(to);
    }

    public void Drag(Node node, Node to) => Drag(PlaceOf(node), PlaceOf(to));

    public void Drag(string name, string to) => Drag(Find(name), Find(to));

    /// <summary>Types into what has the keyboard.</summary>
    public void Type(string text)
    {
        Game.Input.AddText(text);
        Step();
    }

    /// <summary>Presses a key, and holds it for a while when a time is given.</summary>
    public void Key(Key key, double seconds = 0)
    {
        Hold(key);
        Run(seconds);
        LetGo(key);
    }

    /// <summary>Keeps a key down while other things happen.</summary>
    public void Hold(Key key)
    {
        Game.Input.AddKey(key, isDown: true);
        Step();
    }

    public void LetGo(Key key)
    {
        Game.Input.AddKey(key, isDown: false);
        Step();
    }

    public void Focus(bool hasFocus)
    {
        Game.Input.AddFocus(hasFocus);
        Step();
    }

    /// <summary>The screen as it is now, as PNG.</summary>
    public byte[] Picture()
    {
        using var picture = Game.Pictures.TakePicture();
        return picture.EncodePng();
    }

    /// <summary>The same as it is seen, to be disposed by the caller.</summary>
    public Texture TakePicture() => Game.Pictures.TakePicture();

    public virtual void SavePicture(string file) => File.WriteAllBytes(file, Picture());

    /// <summary>The middle of a node on the virtual screen.</summary>
    public static Vector2 PlaceOf(Node node)
    {
        if (node is UiNode ui)
        {
            var corners = ui.WorldCorners();
            return (corners[0] + corners[2]) / 2;
        }

        var bounds = node.Get<Collider>()?.Bounds ?? node.Get<Renderer>()?.Bounds;
        return Camera.Main.WorldToScreen(bounds is { } box ? new(box.Centre, node.Depth) : node.Position);
    }

    /// <summary>Closes the game as a player does, and says what it left behind.</summary>
    public GameReport Quit()
    {
        if (_report is null)
        {
            Game.Quit();
            Game.Scenes.DestroyAll();
            Application.BeginRun(); // Ends what outlives its scene.
            Game.EndFlows(() => Game.Single<Background>().RunningCount > 0); // What comes too late is given back.
            Game.Messages.TellListeners();
            _report = new GameReport([.. _errors], Assets.Unreleased);
        }

        return _report;
    }

    public virtual void Dispose()
    {
        // A test that asked for the report has judged it.
        if (_report is null)
        {
            Judge(Quit());
        }

        Game.Dispose();
    }

    /// <summary>What the game left behind, where nobody asked for it.</summary>
    protected virtual void Judge(GameReport report)
    {
        if (!report.IsClean)
        {
            Console.Error.WriteLine(report);
        }
    }

    private static bool IsOnScreen(Vector2 place) => Vector2.Clamp(place, Vector2.Zero, Screen.Size) == place;

    private static bool IsShown(Node node)
    {
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Get<CanvasGroup>() is { Alpha: <= 0 })
            {
                return false;
            }
        }

        return true;
    }

    private static IEnumerable<string> VisibleTexts() => Scene.FindAll<Label>()
        .Where(static label => label is { IsActive: true, Alpha: > 0, Text.Length: > 0 } && IsShown(label.Node))
        .Select(static label => label.Text);

    private void RememberError(LogEntry entry)
    {
        if (entry.Kind >= LogKind.Error)
        {
            _errors.Add(entry);
        }
    }
}
