using App.Audio;
using App.Loading;
using App.UI.Buttons;
using Localization.Scripts;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.UI.Scripts;

/// <summary>Where the child is on the path, and the way to its adventure book.</summary>
public sealed class LessonReadout : Component
{
    private readonly FlowGuard _guard = new();

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    /// <summary>The word before the level.</summary>
    public required Label StaticLevelText { get; init; }
    public required Label DynamicLevelText { get; init; }
    public required Label LessonText { get; init; }
    public required Button AdventureBookButton { get; init; }
    public required Node NewContentIcon { get; init; }

    public bool ShowLevelText
    {
        get => DynamicLevelText.Node.Active;
        set
        {
            StaticLevelText.Node.Active = DynamicLevelText.Node.Active = value;
            FitLine();
        }
    }

    public bool ShowLessonText
    {
        get => LessonText.Node.Active;
        set
        {
            LessonText.Node.Active = value;
            FitLine();
        }
    }

    public bool ShowNewContentIcon
    {
        get => NewContentIcon.Active;
        set => NewContentIcon.Active = value;
    }

    public bool ShowAdventureBookButton
    {
        get => AdventureBookButton.Node.Active;
        set => AdventureBookButton.Node.Active = value;
    }

    /// <summary>The number alone; its word stands there already.</summary>
    public void SetLevel(string level) => DynamicLevelText.Text = level;

    /// <summary>Its name, or its number alone.</summary>
    public void SetLesson(string lesson) =>
        LessonText.Text = lesson.All(char.IsAsciiDigit) ? $"· {((LocalizedString)"hud_lesson").Value} {lesson}" : $"· {lesson}";

    protected override void OnEnable() => AdventureBookButton.Clicked += GoToAdventureBook;

    protected override void OnDisable() => AdventureBookButton.Clicked -= GoToAdventureBook;

    // An empty line would push the name off the middle.
    private void FitLine() => LessonText.Node.Parent?.Active = ShowLevelText || ShowLessonText;

    private void GoToAdventureBook() => Loop.Forget(_guard.Run(async () =>
    {
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        AudioPlayer.FadeOutBgm(1);
        Navigator.PushNamed("AdventureBook");
    }));
}
