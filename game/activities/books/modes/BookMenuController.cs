using App.Activities.Books.Player;
using Zerin.BookPlayer.V3;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;

namespace App.Activities.Books.Modes;

/// <summary>The menu beside the closed book. It comes back whenever the book does.</summary>
public abstract class BookMenuController : ViewController<ECSBookPlayerActionPageView>, IBookModeSelector
{
    protected const string ReadToMeName = "read_to_me";

    private const float TurnSeconds = 0.5f;

    // How much of the book may be one recording, where a device has little memory.
    private const double MaxSecondsOfAudioForLowEndDevices = 780;
    private const int LittleMemory = 1023;

    private static readonly ECSSystemRunner.ECSystems[] ToRemoveOnActionPage =
        [ECSSystemRunner.ECSystems.AUDIO, ECSSystemRunner.ECSystems.HIGHLIGHT, ECSSystemRunner.ECSystems.ANIMATION, ECSSystemRunner.ECSystems.READWITHPAUSE];

    private readonly BookScreenPadding _actionPortraitPadding = new()
    {
        LeftPaddingPercent = 0.15f,
        RightPaddingPercent = 0.15f,
        TopPaddingPercent = 0.05f,
        BottomPaddingPercent = 0.6f,
    };

    private readonly BookScreenPadding _actionLandscapePadding = new()
    {
        LeftPaddingPercent = 0.025f,
        RightPaddingPercent = 0.625f,
        TopPaddingPercent = 0.15f,
        BottomPaddingPercent = 0.15f,
        PaddingPivot = new(0, 0.5f),
    };

    // Runs while the book opens.
    private Sequence? _leaving;

    protected bool Narration { get; private set; }

    protected bool AutoPlay { get; private set; }

    [Inject]
    protected IBookLauncher Launcher { get; private set; } = null!; // The container fills all of them.

    [Inject]
    private IECSBookPlayerAPIService Book { get; set; } = null!;

    [Inject]
    private IBookPlayerOrientation Orientation { get; set; } = null!;

    [Inject]
    private IECSBookModelController Model { get; set; } = null!;

    [Inject]
    private IBookPlayerState Stage { get; set; } = null!;

    public override void OnViewSetup(IView view)
    {
        base.OnViewSetup(view);
        View.SetBookTitle(Book.BookName ?? "");
        ReadIntroSettings();
        AddListeners();
        TurnOn(this, EventArgs.Empty);
        PlaceBook(Orientation.GetCurrentOrientation());
        Stage.OnChangeToIntroMode += TurnOn;
        Orientation.OnOrientationChange += FollowOrientation;
        GoOn();
    }

    public override void OnViewDestroy()
    {
        base.OnViewDestroy();
        Stage.OnChangeToIntroMode -= TurnOn;
        Orientation.OnOrientationChange -= FollowOrientation;
        View.ClearAllListeners();
    }

    protected abstract void AddListeners();

    /// <summary>For a child that left this book in the middle. Comes last: the menu sends away whoever reads aloud.</summary>
    protected virtual void GoOn() { }

    protected BookPlayerConfiguration Configure(string name, bool isReplayable, bool isReadWithPause = false) => new(new()
    {
        NameOfConfiguration = name,
        IsPausable = Narration,
        IsReplayable = isReplayable,
        IsAutoPlay = AutoPlay,
        IsPageReadout = true,
        IsUpdateSlider = true,
        IsSleepTimeOut = !isReadWithPause,
        IsReadWithPause = isReadWithPause,
    });

    /// <param name="systems">What reads aloud, in its order behind the first two systems.</param>
    protected void Launch(IBookPlayerConfiguration mode, params ECSSystemRunner.ECSystems[] systems)
    {
        if (_leaving is not null)
        {
            return;
        }

        for (var i = 0; i < systems.Length; i++)
        {
            Launcher.AddSystem(systems[i], 2 + i);
        }

        TurnOff();
        Launcher.LaunchBook(mode);
    }

    private void ReadIntroSettings()
    {
        foreach (var settings in Book.EntitiesContainingType("introSettings"))
        {
            var isTooLong = Application.MemorySize <= LittleMemory && IsLongAudioBook();
            Narration = !isTooLong && settings.Flag("introSettings", "narration");
            AutoPlay = !isTooLong && settings.Flag("introSettings", "autoplay");
        }
    }

    private bool IsLongAudioBook() =>
        Book.EntitiesContainingType("audio", "time") is [Entity first, ..] && TimeWindow.Of(first).Duration >= MaxSecondsOfAudioForLowEndDevices;

    private void TurnOff()
    {
        Model.MoveBookToPlayModePosition();
        _leaving = View.AnimateContentAway(TurnSeconds);
        _leaving.OnComplete(() =>
        {
            _leaving = null;
            Launcher.InitializeUI();
            View.SetActionPageActive(false);
        });
    }

    private void TurnOn(object? sender, EventArgs e)
    {
        // The book may be closed again before it was quite open.
        _leaving?.Kill();
        _leaving = null;
        Launcher.RemoveSystems(ToRemoveOnActionPage);
        View.IsPortrait = Orientation.GetCurrentOrientation() == DeviceOrientation.PortraitAny;
        View.SetContent(alpha: 1, scale: 1);
        View.SetActionPageActive(true);
        View.AnimateActionPageCanvasGroup(1, TurnSeconds);
        if (sender is IBookPlayerState)
        {
            PlaceBook(Orientation.GetCurrentOrientation());
            Launcher.DisableHUDAndInteractivity();
        }
    }

    private void FollowOrientation(object? sender, BookOrientationArgs e)
    {
        if (Stage.IsInIntroMode())
        {
            View.IsPortrait = e.Orientation == DeviceOrientation.PortraitAny;
            View.SetActionPageActive(true);
            PlaceBook(e.Orientation);
        }
    }

    private void PlaceBook(DeviceOrientation orientation)
    {
        if (Book.DoesSystemContainType("bookSettings"))
        {
            Model.ActivateBookPaddingConfig(_actionPortraitPadding, _actionLandscapePadding, orientation, animate: true, inversePivot: false);
        }
    }
}
