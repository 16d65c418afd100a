using System.ComponentModel;
using System.Globalization;
using App.Account;
using App.Activities.Objects;
using App.Audio;
using App.Loading;
using App.Tools.Panel;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;
using Zerin.State;

namespace App.DebugMenu;

/// <summary>Opens any activity by its number.</summary>
[DisplayName("Activities")]
public sealed class ActivitiesDebugOptions
{
    private const string NoActivity = "N/A";
    private const int FirstPuzzle = 2300;

    [Category("Activity Setting")]
    public int ActivityId { get; set; } = Preferences.GetInt("activityId", FirstPuzzle);

    /// <summary>Its route.</summary>
    public string ActivityType { get; set; } = Preferences.GetString("activityType", "PUZZLE");

    public int ActivityVersion { get; set; } = Preferences.GetInt("activityVersion", 1);

    public string LessonId { get; set; } = Preferences.GetString("lessonId", "1357");

    [DisplayName("Running now")]
    public string CurrentActivityCID => GlobalContext.Context.Find<Navigator>() is { Count: > 0, TopItem.Args: ActivityNavigationObject running }
        ? running.ActivityId.ToString(CultureInfo.InvariantCulture)
        : NoActivity;

    public PsActivityTicketing.LearningEnvironment CurrentLaunchEnvironment { get; set; } = PsActivityTicketing.LearningEnvironment.LearningPath;

    private ActivityNavigationObject Launch => new()
    {
        ActivityId = ActivityId,
        ActivityType = ActivityType,
        ActivityVersion = ActivityVersion,
        EnvironmentFrom = CurrentLaunchEnvironment,
        LessonId = LessonId,
        LessonVersion = 1,
        OnComplete = static () => Loop.Forget(RefreshProfileInfo()),
    };

    [DisplayName("Keep these settings")]
    public void UpdateActivityInfo()
    {
        Preferences.SetInt("activityId", ActivityId);
        Preferences.SetString("activityType", ActivityType);
        Preferences.SetInt("activityVersion", ActivityVersion);
        Preferences.SetString("lessonId", LessonId);
    }

    [DisplayName("Go To Activity")]
    public Task GoToActivity() => Open(ActivityType, Launch);

    [DisplayName("Win it without playing")]
    public Task GoToMockActivity() => Open("MockActivity", Launch);

    [DisplayName("All lessons and activities")]
    public Task GoToCourse() => Open("CourseList", new());

    [Category("Activity Validation")]
    [DisplayName("Go to Activity Validation Tool")]
    public Task GoToActivityValidationTool() => Open("ActivityValidation", new() { ActivityVersion = ActivityVersion, LessonId = LessonId });

    /// <summary>A page that nobody has is told before anything covers the screen.</summary>
    internal static async Task Open(string page, ActivityNavigationObject? arguments)
    {
        var navigator = GlobalContext.Need<Navigator>();
        if (!navigator.CanOpen(page) && !Scene.Exists(page))
        {
            Log.Error($"There is neither a route nor a scene '{page}'; the game stays where it is.");
            return;
        }

        DebugPanel.Hide();
        GlobalContext.Need<IAudioPlayer>().StopBGM();
        await GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Application.RunToken);
        if (navigator.CanOpen(page))
        {
            navigator.PushNamed(page, arguments);
        }
        else
        {
            navigator.Push(new SceneNavigationItem(page), arguments);
        }
    }

    private static Task RefreshProfileInfo()
    {
        var account = GlobalContext.Need<AccountModel>();
        return account.ProfileModel.GetProfileInfoFromApi(account.ProfileUuids);
    }
}
