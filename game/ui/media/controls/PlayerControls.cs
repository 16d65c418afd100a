using System.Globalization;
using System.Numerics;
using App.UI.Kit;
using Kivo.UI;
using Zerin.Engine;
using Zerin.VideoPlayer.Data;

namespace App.UI.Media.Controls;

/// <summary>
/// What every film and every song is driven with: a bar with pause, winding and the time, and a large sign to go on. A tap
/// on the picture shows the bar for a while; the space bar and the arrows do the same as the buttons.
/// </summary>
public sealed class PlayerControls : Component
{
    private const float Width = 1240;
    private const float Height = 148;
    private const float EdgeGap = 36;
    private const float RoomForBackButton = 180;
    private const float SecondsAKey = 5;

    // A hand stays where it came down, longer than a tap or with several fingers.
    private const float LongestTapSeconds = 1;
    private const float LongestShift = 30;

    private readonly Panel _bar;
    private readonly RoundButton _playButton = new("Pause", Icon.Pause) { Tone = Tone.Sky };
    private readonly RoundButton _goOn = new("Go on", Icon.Play, RoundButton.MainSize) { Tone = Tone.Go, Active = false };
    private readonly Text _elapsedTime = new("Elapsed", TypeSize.Help) { Words = "00:00", Size = new(130, 60) };
    private readonly Text _totalTime = new("Total", TypeSize.Help) { Size = new(130, 60) };
    private readonly SliderBar _scrubber = new("Place", 700);
    private readonly ScrubberInteraction _hold = new();
    private float _autoHideCounter;
    private float _placeBefore;
    private (Vector2 Place, double Time) _touch;
    private bool _hasMoreFingers;

    /// <param name="isAtTop">In the sky, where it covers nobody who stands on the ground.</param>
    public PlayerControls(bool isAtTop = false)
    {
        _bar = new Panel("Controls", new(MathF.Min(Width, Screen.Width - (2 * (isAtTop ? RoomForBackButton : EdgeGap))), Height))
        {
            Radius = Plate.Pill,
            Shadow = Shadow.Popup,
            Anchors = isAtTop ? Anchors.Top : Anchors.Bottom,
            At = new(0, isAtTop ? -EdgeGap : EdgeGap),
        };
        _scrubber.Add(_hold);
        _scrubber.Size = _scrubber.Size with { X = _bar.Size.X - 540 };
        _bar.Children.Add(_playButton.PlacedAt(Anchors.Left, new(84, 0)));
        _bar.Children.Add(_elapsedTime.PlacedAt(Anchors.Left, new(226, 0)));
        _bar.Children.Add(_scrubber.PlacedAt(Anchors.Centre, new(54, 0)));
        _bar.Children.Add(_totalTime.PlacedAt(Anchors.Right, new(-96, 0)));
    }

    public required IPlayback Player { get; init; }

    /// <summary>The film itself, to be tapped.</summary>
    public required Button PlayerPanel { get; init; }

    /// <summary>Otherwise the bar only shows how far it is.</summary>
    public bool CanWind { get; init; } = true;

    public bool StartsVisible { get; init; } = true;

    /// <summary>For what would be covered by the sign in the middle.</summary>
    public bool HasSign { get; init; } = true;

    public float ControlAutoHideSeconds { get; init; } = 3;

    /// <summary>After that it goes on by itself, where a small child could have stopped it by chance.</summary>
    public float LongestRestSeconds { get; init; } = float.PositiveInfinity;

    /// <summary>Room below the bar, for what must not be covered.</summary>
    public float BottomGap
    {
        set => _bar.At = new(0, value + EdgeGap);
    }

    /// <summary>What the key for "back" does.</summary>
    public Action? GoBack { get; set; }

    /// <summary>To be placed over the picture.</summary>
    public IEnumerable<UiNode> Nodes => [_goOn, _bar];

    protected override void OnStart()
    {
        _scrubber.Slider.Interactable = CanWind;
        PlayerPanel.Clicked += ToggleControls;
        _playButton.Clicked += TogglePlay;
        _goOn.Clicked += TogglePlay;
        _scrubber.Changed += Wind;
        _hold.OnScrubberPressedEvent += Hold;
        Player.OnControlVisibilityChangedEvent += ShowBar;
        Player.OnPlayerStatusChangedEvent += ShowStatus;
        Player.SetControlVisibility(StartsVisible);
    }

    protected override void OnUpdate()
    {
        ShowTime();
        FollowKeys();
        _hasMoreFingers = Pointer.IsHeld && (_hasMoreFingers || Pointer.Touches.Count > 1);
        _placeBefore = Pointer.IsHeld ? _placeBefore : Player.Position;

        if (Player.GetControlVisibility() != ControlVisibility.Visible)
        {
            return;
        }

        // The bar stays while it rests: without it there is no way on.
        var rests = Player.GetStatus() == VideoPlayerStatus.Paused;
        if (!rests && Player.Position <= 0)
        {
            return; // Still on its way, for as long as that takes.
        }

        if (_autoHideCounter >= (rests ? LongestRestSeconds : ControlAutoHideSeconds))
        {
            _autoHideCounter = 0;
            if (rests)
            {
                Player.Play();
            }
            else
            {
                Player.SetControlVisibility(false);
            }
        }

        _autoHideCounter += Time.DeltaTime;
    }

    protected override void OnDestroy()
    {
        PlayerPanel.Clicked -= ToggleControls;
        _playButton.Clicked -= TogglePlay;
        _goOn.Clicked -= TogglePlay;
        _scrubber.Changed -= Wind;
        _hold.OnScrubberPressedEvent -= Hold;
        Player.OnControlVisibilityChangedEvent -= ShowBar;
        Player.OnPlayerStatusChangedEvent -= ShowStatus;
    }

    private static string Clock(float seconds, string format) =>
        string.Format(CultureInfo.InvariantCulture, format, (int)seconds / 60, (int)seconds % 60);

    private void ShowTime()
    {
        _elapsedTime.Words = Clock(Player.Position, "{0:00}:{1:00}");
        if (Player.VideoLength > 0)
        {
            _totalTime.Words = Clock(Player.VideoLength, "{0}:{1:00}");
            _scrubber.Slider.Max = Player.VideoLength;
            _scrubber.Slider.SetSilently(Player.Position);
        }
    }

    private void FollowKeys()
    {
        if (Popup.IsAnyOpen)
        {
            return;
        }

        if (Keyboard.WentDown(Key.Space))
        {
            TogglePlay();
        }

        if (Keyboard.WentDown(Key.Backspace))
        {
            GoBack?.Invoke();
        }

        var way = (Keyboard.WentDown(Key.Right) ? 1 : 0) - (Keyboard.WentDown(Key.Left) ? 1 : 0);
        if (way != 0 && CanWind)
        {
            Wind(Math.Clamp(Player.Position + (way * SecondsAKey), 0, Player.VideoLength));
            Player.SetControlVisibility(true);
        }
    }

    private void ToggleControls() => Player.SetControlVisibility(
        Player.GetStatus() == VideoPlayerStatus.Paused || Player.GetControlVisibility() != ControlVisibility.Visible);

    private void TogglePlay()
    {
        switch (Player.GetStatus())
        {
            case VideoPlayerStatus.Paused:
                Player.Play();
                break;
            case VideoPlayerStatus.Playing:
                Player.Pause();
                break;
        }
    }

    private void Hold(bool held)
    {
        if (!CanWind || Player.GetStatus() is not (VideoPlayerStatus.Playing or VideoPlayerStatus.Paused))
        {
            return;
        }

        if (held)
        {
            _touch = (Pointer.Position, Time.Now);
            Player.Pause();
        }
        else if (Player.GetStatus() == VideoPlayerStatus.Paused)
        {
            if (IsOnlyHand())
            {
                Player.SeekTo(_placeBefore); // Or a song would end as soon as a hand lies down on the stage.
            }

            Player.Play(); // The end may be told twice, and who plays already would begin anew.
        }
    }

    /// <summary>A mouse may rest as long as it likes.</summary>
    private bool IsOnlyHand() => Vector2.Distance(Pointer.Position, _touch.Place) < LongestShift &&
        (_hasMoreFingers || (Time.Now - _touch.Time > LongestTapSeconds && Pointer.Touches.Any(static touch => touch.Finger != InputState.Mouse)));

    private void Wind(float seconds)
    {
        _autoHideCounter = 0;
        Player.SeekTo(seconds);
    }

    private void ShowBar(ControlVisibility visibility) => _bar.Active = visibility == ControlVisibility.Visible;

    private void ShowStatus(VideoPlayerStatus status)
    {
        _playButton.Icon = status == VideoPlayerStatus.Paused ? Icon.Play : status == VideoPlayerStatus.Playing ? Icon.Pause : _playButton.Icon;

        if (status == VideoPlayerStatus.Paused)
        {
            _autoHideCounter = 0;
            Player.SetControlVisibility(true);
        }

        // While the place is chosen nothing covers the picture.
        _goOn.Active = HasSign && status == VideoPlayerStatus.Paused && !Pointer.IsHeld;
    }
}
