using App.Activities.Objects;
using Zerin.Navigation;

namespace App.Activities.Helper;

/// <summary>Reads what the running activity was launched with, and reports back to its launcher.</summary>
public sealed class ActivitiesHelper
{
    private readonly ActivityNavigationObject _navigationObject;

    /// <summary>An activity that was opened without arguments has neither an id nor callbacks.</summary>
    public ActivitiesHelper(Navigator navigator) =>
        _navigationObject = (ActivityNavigationObject?)navigator.TopItem.Args ?? new ActivityNavigationObject();

    public ActivityNavigationObject NavigationObject => _navigationObject;

    public int CurrentActivityId => _navigationObject.ActivityId;

    public string CurrentLessonId => _navigationObject.LessonId;

    public string CurrentActivityType => _navigationObject.ActivityType;

    public int CurrentCostToPlay => _navigationObject.CostToPlay;

    public PsActivityTicketing.LearningEnvironment LastEnvironment => _navigationObject.EnvironmentFrom;

    public int CurrentLessonVersion => _navigationObject.LessonVersion;

    public int CurrentActivityVersion => _navigationObject.ActivityVersion;

    public void OnActivityBack() => _navigationObject.OnBack?.Invoke();

    public void OnActivityComplete() => _navigationObject.OnComplete?.Invoke();

    public void OnActivityGetTickets(int totalTickets) => _navigationObject.OnTicketGet?.Invoke(totalTickets);
}
