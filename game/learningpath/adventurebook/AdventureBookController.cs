using App.Account;
using App.Activities.Frame;
using App.Activities.Objects;
using App.AdventureBook.Scripts.Core;
using App.AdventureBook.Scripts.UI;
using App.Audio;
using App.BackBttn;
using App.LearningPath.AdventureBook;
using App.Loading;
using App.UI.Audio;
using App.UI.Buttons;
using App.UI.Kit;
using App.Utilities;
using Kivo.Rules;
using Localization.Scripts;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.AdventureBook.Scripts;

/// <summary>
/// The book in which a child looks through what it has done and starts it again. It comes back to the page that it left.
/// </summary>
public sealed class AdventureBookController : Component
{
    private const string Greeting = "voice_your_book";
    private const string NewGames = "voice_new_games";
    private const string BgmAudio = "adventure_book_bg_audio";
    private const string UndoneActivitiesPref = "ab_incomplete_activities";
    private const string FirstTimeNewActivities = "first_time_new_activities";
    private const float RestSeconds = 12;

    private const int BeforeFirstTabMilliseconds = 500;
    private const int BeforeFirstGlowMilliseconds = 4000;

    private readonly AdventureBookDataModel _model = new();
    private readonly FlowGuard _launch = new();
    private AssetHandle<AudioClip> _music;
    private string _thumbnails = "";
    private (int Level, int Sequence) _shown;
    private int _turn;
    private bool _isOpen;
    private bool _isAllDone;
    private string _title = "";

    public required AdventureBookApi Api { get; init; }

    public required ProfileModel Family { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    /// <summary>Of this visit alone; they go with it.</summary>
    public required KindIcons Kinds { get; init; }

    public required AdventureBookPageControl PageControl { get; init; }

    public required AdventureBookBanner Banner { get; init; }

    public required AdventureBookBackground Background { get; init; }

    public required AdventureBookTabs Tabs { get; init; }

    public required AdventureBookPages Pages { get; init; }

    public required NamePill LessonLabel { get; init; }

    /// <summary>The name and the picture of the lesson, which say it.</summary>
    public required IReadOnlyList<Button> Speaking { get; init; }

    public required Popup CongratsScreen { get; init; }

    public required RoundButton CongratsCheckmark { get; init; }

    public required AsyncBackButton BackButton { get; init; }

    protected override void OnStart()
    {
        _model.OnLabelUpdate += UpdateLabel;
        _model.OnActivitiesUpdate += UpdateActivityGrid;
        _model.OnContentUpdate += AskForContent;
        Tabs.LevelSelected += OnLevelSelected;
        Pages.ActivitySelected += OnActivityClick;
        CongratsCheckmark.Clicked += OnCongratsCheckmark;
        BackButton.BeforeLoadingScreen = OnBackHandler;
        foreach (var thing in Speaking)
        {
            thing.Clicked += SayTitle;
        }

        PageControl.Init(_model);
        Banner.Init(_model);
        Loop.Forget(Background.Init(_model));
        Loop.Forget(PlayBackgroundMusic(Token));
        Loop.Forget(Open(Token));
    }

    protected override void OnDestroy()
    {
        _model.OnLabelUpdate -= UpdateLabel;
        _model.OnActivitiesUpdate -= UpdateActivityGrid;
        _model.OnContentUpdate -= AskForContent;
        Tabs.LevelSelected -= OnLevelSelected;
        Pages.ActivitySelected -= OnActivityClick;
        CongratsCheckmark.Clicked -= OnCongratsCheckmark;
        LoadingScreen.HideIndicator();
        _music.Release();
        Kinds.Release();
    }

    /// <summary>Whatever fails, the book can be seen and left.</summary>
    private async Task Open(CancellationToken ct)
    {
        try
        {
            await Init(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The adventure book stays empty; the child can go back.");
        }

        // The first time its bookmark comes out before the child's eyes.
        var tab = _model.HasUndoneActivities ? Tabs.NewActivities : null;
        tab?.Node.Active = Preferences.GetInt(FirstTimeNewActivities, 0) == VersionInfo.LearningPathVersion;
        await LoadingScreen.HideFull().WaitAsync(ct);
        CongratsScreen.Active = _isAllDone; // Before the book, not before the loading screen.
        _isOpen = true;
        Say(_isAllDone ? OwnMedia.YouDidIt : Greeting);
        Node.Add(new Reminder { Seconds = RestSeconds, Say = () => Say(Greeting), IsBusy = static () => Popup.IsAnyOpen });
        if (tab is not null)
        {
            await IntroduceNewActivities(tab, ct);
        }
    }

    private async Task Init(CancellationToken ct)
    {
        var resources = await Api.GetResourceEnumerate().WaitAsync(ct);
        _thumbnails = resources.ApiDomains.CdnRootUrl + resources.ContentPaths.ThumbnailUrl;
        _model.HasUndoneActivities = await Api.CheckForUndoneActivities().WaitAsync(ct);
        var current = (await Api.GetCurrentProgress().WaitAsync(ct)).Level;
        _isAllDone = CheckIfAllIsDone();
        Tabs.Show(current, _model.HasUndoneActivities || _isAllDone);
        if (Navigator.TopItem.Args is AdventureBookNavigationObject wanted &&
            (wanted.Level != AdventureBookDataModel.UndoneLevel || _model.HasUndoneActivities))
        {
            _model.SetLevel(wanted.Level, wanted.Sequence);
        }
        else
        {
            _model.SetLevel(current, 1);
        }
    }

    // The child's last visit still had something to do. What its brothers and sisters have done is no praise for it.
    private bool CheckIfAllIsDone()
    {
        var key = $"{UndoneActivitiesPref}_{Family.ActiveProfileUuid}";
        var hadUndone = Preferences.GetInt(key, 0) == 1;
        Preferences.SetInt(key, _model.HasUndoneActivities ? 1 : 0);
        return hadUndone && !_model.HasUndoneActivities;
    }

    private static async Task IntroduceNewActivities(AdventureBookTabView tab, CancellationToken ct)
    {
        if (!tab.Node.Active)
        {
            Preferences.SetInt(FirstTimeNewActivities, VersionInfo.LearningPathVersion);
            await Loop.Delay(BeforeFirstTabMilliseconds, ct);
            tab.Node.Active = true;
            tab.AnimateOut();
            await Loop.Delay(BeforeFirstGlowMilliseconds, ct);
        }

        tab.SetRepeat(true);
    }

    private async Task PlayBackgroundMusic(CancellationToken ct)
    {
        _music = Assets.Load<AudioClip>(BgmAudio);
        if (await _music.Wait().WaitAsync(ct) is { } music)
        {
            AudioPlayer.PlayBGM(music, loop: true);
        }
    }

    private void OnLevelSelected(int level)
    {
        UiSounds.Play(UiSounds.Tab);
        _model.SetLevel(level, 1);
    }

    private void AskForContent(int level, int sequence) => Loop.Forget(LoadCurrentContent(level, sequence, Token));

    /// <summary>Only the page that was asked for last is shown. When it can't be had, the book stays where it was.</summary>
    private async Task LoadCurrentContent(int level, int sequence, CancellationToken ct)
    {
        var turn = ++_turn;
        Tabs.Select(level);
        LoadingScreen.ShowIndicator();
        try
        {
            if (_model.IsUndoneTab)
            {
                // The last page may have been emptied since the child left it.
                var page = Math.Clamp(sequence, 1, Math.Max(1, Api.IncompletePages));
                _model.SetContent(Api.GetIncompleteActivitiesByPage(page), page, Api.IncompletePages);
                Name(NewGames);
            }
            else
            {
                var lesson = await Api.GetProgressByLessonSequence(level, sequence).WaitAsync(ct);
                if (turn == _turn)
                {
                    _model.SetContent(lesson);
                    Name($"voice_title_{lesson.LessonProgress?.Id}");
                }
            }
        }
        catch (Exception e) when (e is not OperationCanceledException && turn == _turn)
        {
            Log.Exception(e, $"Page {sequence} of level {level} is missing; the book stays open where it was.");
            _model.Restore(_shown.Level, _shown.Sequence);
            Tabs.Select(_shown.Level);
        }
        finally
        {
            if (turn == _turn)
            {
                _shown = (_model.Level, _model.Sequence);
                LoadingScreen.HideIndicator();
            }
        }
    }

    /// <summary>Who turns a page hears what is on it.</summary>
    private void Name(string title)
    {
        _title = title;
        if (_isOpen)
        {
            SayTitle();
        }
    }

    private void SayTitle() => Say(_title, _title == NewGames ? Speakers.Kivo : Speakers.Narrator);

    // Lessons about letters have no spoken name.
    private void Say(string line, string speaker = Speakers.Kivo)
    {
        if (Assets.Exists(line))
        {
            Loop.Forget(Narrator.Say(line, speaker, Token));
        }
    }

    private void UpdateLabel(string? lesson) => LessonLabel.Words = lesson ?? ((LocalizedString)"book_new_activities").Value;

    private void UpdateActivityGrid(IReadOnlyList<AdventureBookActivity> activities) => Pages.Show(activities, _thumbnails, Kinds);

    private void OnActivityClick(AdventureBookActivity activity) => Loop.Forget(_launch.Run(async () =>
    {
        if (ComingSoon.Answers(activity.Node.ActivityType))
        {
            return;
        }

        AudioPlayer.FadeOutBgm(1);
        // An object of its own: the route of an announcement keeps the one that it was opened with.
        Navigator.TopItem.Args = new AdventureBookNavigationObject { Level = _model.Level, Sequence = _model.Sequence };
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        Navigator.PushNamed(activity.Node.ActivityType, new ActivityNavigationObject
        {
            ActivityId = activity.Node.ActivityId,
            ActivityType = activity.Node.ActivityType,
            EnvironmentFrom = PsActivityTicketing.LearningEnvironment.AdventureBook,
            LessonId = activity.LessonId,
            ActivityVersion = activity.Node.Version,
        });
    }));

    private void OnCongratsCheckmark()
    {
        Loop.Forget(CongratsScreen.Hide(Token));
        Tabs.HideNewActivities();
    }

    // The next screen shows the tickets of the moment, if they can be had.
    private async Task OnBackHandler()
    {
        try
        {
            await Api.UpdateProfileInfo().WaitAsync(Token);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"The profiles could not be refreshed before leaving the book: {e.Message}");
        }
    }
}
