using App.Activities.Frame.Celebration;
using App.Activities.Puzzles;
using App.Activities.Puzzles.Levels;
using App.Puzzles.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Gameplay;

/// <summary>The controls around the board: level select, lid of the drawer and checkmark.</summary>
public sealed class PuzzleGameUiController : Component
{
    public const float BG_INITIAL_LENGTH = 100;
    public const float DRAWER_OPEN_X = 270;

    private const float EXPAND_TIME = 0.3f;
    private const float SHRINK_TIME = 0.1f;
    private const float BUTTON_MOVE = 100;
    private const float BG_EXPAND_LENGTH = 300;
    private const float INDICATOR_MOVE_TIME = 0.2f;
    private const float AFTER_INDICATOR_TIME = 0.2f;
    private const float DRAWER_OPEN_TIME = 1;
    private const float DRAWER_CLOSE_TIME = 1;
    private const float DRAWER_CLOSE_X = 0;
    private const float AFTER_CLOSE_TIME = 1;

    private const float WideAspect = 1.6f;
    private const float WideDrawerSpacing = 110;
    private const float NarrowFooterScale = 0.9f;

    private PuzzleGameUiModel? _uiModel;
    private int _currentLevel = 1;
    private int _levelCount;
    private bool _isExpanded;
    private Node? _confetti;

    public required UiNode LevelSelect { get; init; }

    /// <summary>The easiest level first.</summary>
    public required IReadOnlyList<RoundButton> LevelButtons { get; init; }

    public required UiNode LevelSelectBackground { get; init; }

    /// <summary>Shows the level that is played, and opens the choice.</summary>
    public required RoundButton MainButton { get; init; }

    public required LevelPicture MainImage { get; init; }

    public required UiNode LevelIndicator { get; init; }

    public required UiNode DrawerLid { get; init; }

    public required RoundButton CheckButton { get; init; }

    public required CanvasGroup CheckImage { get; init; }

    /// <summary>Asks to press the checkmark.</summary>
    public required TapMe CheckCall { get; init; }

    public required Column DrawerLayout { get; init; }

    public required UiNode Footer { get; init; }

    private float IndicatorPlace => (_currentLevel - 2) * BUTTON_MOVE;

    /// <param name="levelCount">Levels without a board can't be chosen.</param>
    public void Initialize(PuzzleGameUiModel uiModel, int levelCount)
    {
        (_uiModel, _levelCount) = (uiModel, levelCount);
        if (Camera.Main.Aspect >= WideAspect)
        {
            DrawerLayout.Spacing = WideDrawerSpacing;
        }
        else
        {
            Footer.Scale = new(NarrowFooterScale);
        }
    }

    public void ExpandLevelSelect()
    {
        _isExpanded = true;
        SetMainButtonActive(false);
        LevelSelectBackground.SizeTo(new(BG_EXPAND_LENGTH, LevelSelectBackground.Size.Y), EXPAND_TIME);
        LevelButtons[0].MoveLocalXTo(-2 * BUTTON_MOVE, EXPAND_TIME);
        LevelButtons[1].MoveLocalXTo(-BUTTON_MOVE, EXPAND_TIME);
        new Sequence()
            .Append(LevelIndicator.MoveLocalXTo(IndicatorPlace, EXPAND_TIME))
            .Call(() => ShowLevelButtons(canBeTapped: false))
            // One of them appears under the finger, and small children tap twice.
            .Wait(Motion.SecondTapSeconds - EXPAND_TIME)
            .Call(() => ShowLevelButtons(canBeTapped: true));
    }

    /// <summary>Closes the choice, if it is open.</summary>
    public void StayWithLevel()
    {
        if (_isExpanded)
        {
            ShrinkLevelSelect(_currentLevel);
        }
    }

    public void ShrinkLevelSelect(int targetLevel)
    {
        (_currentLevel, _isExpanded) = (targetLevel, false);
        foreach (var button in LevelButtons)
        {
            button.Button.Enabled = false; // The choice is made; it keeps its colours.
        }

        new Sequence()
            .Append(LevelIndicator.MoveLocalXTo(IndicatorPlace, INDICATOR_MOVE_TIME))
            .Wait(AFTER_INDICATOR_TIME)
            .Call(() =>
            {
                SetLevelButtonsActive(false);
                LevelSelectBackground.SizeTo(new(BG_INITIAL_LENGTH, LevelSelectBackground.Size.Y), EXPAND_TIME);
            })
            .Append(LevelButtons[0].MoveLocalXTo(0, SHRINK_TIME))
            .Join(LevelButtons[1].MoveLocalXTo(0, SHRINK_TIME))
            .Join(LevelIndicator.MoveLocalXTo(0, SHRINK_TIME))
            .Call(() =>
            {
                UpdateMainButtonSprite(targetLevel);
                SetMainButtonActive(true);
            });
    }

    public void OpenDrawer() => DrawerLid.MoveLocalXTo(DRAWER_OPEN_X, DRAWER_OPEN_TIME).Eased(Ease.CubicOut);

    public void CloseDrawer() => new Sequence()
        .Append(DrawerLid.MoveLocalXTo(DRAWER_CLOSE_X, DRAWER_CLOSE_TIME).Eased(Ease.CubicInOut))
        .Wait(AFTER_CLOSE_TIME)
        .Call(() => _uiModel?.TellDrawerClosed());

    /// <summary>Confetti and cheers for a finished board.</summary>
    public void Celebrate()
    {
        _confetti?.Destroy();
        _confetti = Confetti.Rain();
        CheckButton.GetAbove<Canvas>()?.Node.Children.Add(_confetti);
        UiSounds.Play(PuzzleSounds.Cheer);
    }

    public void SetLevelButtonsActive(bool isActive)
    {
        for (var i = 0; i < LevelButtons.Count; i++)
        {
            SetTargetLevelButtonActive(i, isActive && i < _levelCount);
        }

        LevelIndicator.Active = isActive;
    }

    public void SetTargetLevelButtonActive(int level, bool isActive)
    {
        if (level < LevelButtons.Count)
        {
            (LevelButtons[level].Active, LevelButtons[level].Button.Enabled) = (isActive, isActive);
        }
    }

    public void SetMainButtonActive(bool isActive) => MainButton.Active = isActive;

    public void SetMainButtonEnabled(bool isEnabled) => MainButton.Interactable = isEnabled;

    public void SetCheckMarkActive(bool isActive) => (CheckButton.Interactable, CheckCall.Enabled) = (isActive, isActive);

    public void UpdateMainButtonSprite(int level) => MainImage.Level = level;

    public void SetLevelSelectorActive(bool isActive) => LevelSelect.Active = isActive;

    public void SetCheckMarkAlpha(float alpha) => CheckImage.Alpha = alpha;

    protected override void OnCreate()
    {
        MainButton.Clicked += ExpandLevelSelect;
        for (var i = 0; i < LevelButtons.Count; i++)
        {
            var level = i;
            LevelButtons[i].Clicked += () => ShrinkLevelSelect(level);
        }

        SetLevelButtonsActive(false);
    }

    private void ShowLevelButtons(bool canBeTapped)
    {
        if (!_isExpanded)
        {
            return;
        }

        SetLevelButtonsActive(true);
        foreach (var button in LevelButtons)
        {
            button.Button.Enabled = canBeTapped && button.Active;
        }
    }

    // The checkmark lies at the bottom of the drawer, and comes to light when few pieces are left.
    protected override void OnUpdate() => CheckButton.Active = Footer.Parent is UiNode drawer &&
        DrawerLayout.Node is UiNode pieces && pieces.BoxSize.Y + Footer.Size.Y + (2 * Footer.At.Y) < drawer.BoxSize.Y;
}
