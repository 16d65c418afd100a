/*
 * Collects the ids of a session and the question on show, and passes them with each event to the
 * analytics service. Session data is copied in from the activity's state and the lesson is set
 * apart from it; both have to be there before the start event, which is built from the copies as
 * well as from the state handed in. Showing a question stores it, and later answers and repeats
 * are reported against what was stored. Nothing is queued or checked for order here: an event sent
 * too early goes out with the fields' initial values.
 */
using System.Globalization;
using App.Activities.Frame;
using Kivo.Analytics;
using Kivo.Analytics.Events.Activities;

namespace App.Activities.Analytics;

/// <summary>Turns what happens in one run of an activity into events. Keeps the session's ids and the current question.</summary>
public sealed class ActivityEventTracker(AnalyticService analyticService)
{
    // The server's statistics have always had these lengths; nobody measures the time.
    private const int CompletedSessionSeconds = 24;
    /// <summary>
    /// Both lengths go out as they stand, whatever the real playing time: a run cancelled after 5
    /// seconds is still reported with 30.
    /// </summary>
    private const int CancelledSessionSeconds = 30;

    private string _activitySessionId = "";
    private int _activityId;
    private string _activityType = "";
    private string _activityLabel = "";
    private string _launchContext = "";
    private string _lessonId = "";
    /// <summary>
    /// Goes out as version 1, with an empty lesson id, if no lesson is set before the start event.
    /// </summary>
    private int _lessonVersion = 1;
    private string _questionId = "";
    private string _questionType = "";
    private string _questionName = "";
    private int _round;
    private int _phase;
    /// <summary>
    /// Holds the caller's list itself, not a copy. If the caller changes that list after showing
    /// the question, a repeat reports the changed content.
    /// </summary>
    private IReadOnlyList<string> _distractors = [];

    /// <summary>How often questions have been shown, as the activity counts it.</summary>
    public int QuestionPresentedId { get; private set; }

    /// <summary>
    /// The invariant culture keeps the id's text the same whatever the device's language settings.
    /// Session events take this text, question events the number itself.
    /// </summary>
    private string ActivityIdText => _activityId.ToString(CultureInfo.InvariantCulture);

    public void SetLessonId(string lessonId, int lessonVersion) => (_lessonId, _lessonVersion) = (lessonId, lessonVersion);

    /// <summary>
    /// Takes over the values of this moment. The session id is empty until the server has answered,
    /// so a copy made earlier keeps the empty id until this is called again.
    /// </summary>
    public void SetActivityInfo(ActivityDataState activityData)
    {
        _activityId = activityData.ActivityId;
        _activityType = activityData.ActivityType;
        _activityLabel = activityData.ActivityLabel;
        _activitySessionId = activityData.ActivitySessionId;
        _launchContext = activityData.LearningEnvironment;
    }

    /// <summary>Listens to the session, so that the event carries the id that the server gave.</summary>
    public void LogActivityStartProcess(ActivityDataState activityData)
    {
        // Has to come first: the start event takes session id, label, type and launch context from
        // the fields, not from the state passed along.
        SetActivityInfo(activityData);
        LogActivitySessionStarted(false, activityData);
    }

    public void LogActivitySessionStarted(bool isResume, ActivityDataState dataState)
    {
        // The launch context decides which extra data the event carries. Free play, for example,
        // adds the area and category of the ticket town; a text that matches no case, the empty
        // one included, gets the plain data with just the lesson.
        switch (dataState.LearningEnvironment)
        {
            case LaunchContexts.AdventureBook:
                LogActivitySessionStartedFromAdventureBook(isResume, dataState);
                break;
            case LaunchContexts.FreePlay:
                LogActivitySessionStartedFromTicketTown(isResume, dataState);
                break;
            case LaunchContexts.LearningPath:
                LogActivitySessionStartedFromLearningPath(isResume, dataState);
                break;
            default:
                LogActivitySessionStartedDefault(isResume, dataState);
                break;
        }
    }

    public void LogActivitySessionStartedFromAdventureBook(bool isResume, ActivityDataState dataState) =>
        SendStart(isResume, WithLesson(new KivoActivityStartedFromAdventureBookCustomData()));

    public void LogActivitySessionStartedFromTicketTown(bool isResume, ActivityDataState dataState) =>
        SendStart(isResume, WithLesson(new KivoActivityStartedFromTicketTownCustomData
        {
            TicketTownAreaName = dataState.TicketTownHouse,
            TicketTownCategoryName = dataState.TicketTownCategory,
        }));

    public void LogActivitySessionStartedFromLearningPath(bool isResume, ActivityDataState dataState) =>
        SendStart(isResume, WithLesson(new KivoActivityStartedFromLearningPathCustomData
        {
            LevelNumber = dataState.LevelNumber,
            UnitNumber = dataState.UnitNumber,
            EnvironmentName = dataState.EnvironmentName,
            LessonNumberInLevel = dataState.LessonNumberWithinLevel,
            LessonNumberOverall = dataState.LessonNumberOverall,
            LessonName = dataState.LessonName,
            ActivityNumberInLesson = dataState.ActivityNumberWithinLesson,
        }));

    public void LogActivitySessionStartedDefault(bool isResume, ActivityDataState dataState) =>
        SendStart(isResume, WithLesson(new KivoActivityStartedCustomData()));

    public void LogActivitySessionCompleted(int starsEarned, int maxEarnable)
    {
        // A completed run makes two events, joined by the same session id: one for the end itself,
        // one for the stars.
        analyticService.LogActivitySessionCompleted(_activitySessionId, CompletedSessionSeconds, ActivityIdText);
        analyticService.LogActivitySessionStars(_activitySessionId, starsEarned, maxEarnable);
    }

    /// <summary>Also called while the game quits, when nothing can be sent any more.</summary>
    public void LogActivitySessionCancelled(KivoActivityCancelReason cancelReason)
    {
        if (analyticService.IsStarted)
        {
            analyticService.LogActivitySessionCancelled(
                _activitySessionId, CancelledSessionSeconds, ActivityIdText, _activityLabel, _activityType, cancelReason);
        }
    }

    public void LogActivitySessionRating(float earnedRating, float maxRating) =>
        analyticService.LogActivitySessionRating(_activitySessionId, earnedRating, maxRating);

    /// <summary>A question is shown for the first time.</summary>
    public void PresentQuestionProcess(
        string questionId, string questionType, string questionName, int round, int phase, int questionPresentedId,
        IReadOnlyList<string> distractors)
    {
        // Storing is what lets a later answer or repeat name this question without being told it
        // again.
        SetQuestionInfo(questionId, questionType, questionName, round, phase, questionPresentedId, distractors);
        LogQuestionPresent(questionId, questionType, questionName, round, phase, questionPresentedId, distractors);
    }

    /// <summary>The current question is shown again.</summary>
    public void QuestionRepeatProcess(int questionPresentedId) => PresentQuestionProcess(
        _questionId, _questionType, _questionName, _round, _phase, questionPresentedId, _distractors);

    /// <summary>
    /// Replaces the whole question at once and sends nothing. Shown with count 3 and repeated with
    /// count 4, a question keeps its id, and the next answer is logged under 4.
    /// </summary>
    public void SetQuestionInfo(
        string questionId, string questionType, string questionName, int round, int phase, int questionPresentedId,
        IReadOnlyList<string> distractors)
    {
        _questionId = questionId;
        _questionType = questionType;
        _questionName = questionName;
        _round = round;
        _phase = phase;
        QuestionPresentedId = questionPresentedId;
        _distractors = distractors;
    }

    /// <summary>
    /// Reports the arguments and leaves the stored question alone; only the session and activity
    /// ids come from the fields.
    /// </summary>
    public void LogQuestionPresent(
        string questionId, string questionType, string questionName, int round, int phase, int questionPresentedId,
        IReadOnlyList<string> distractors) => analyticService.LogQuestionPresent(
            _activitySessionId, _activityId, questionId, questionType, questionName, round, phase, questionPresentedId, distractors);

    public void LogQuestionAnswer(float ratingPossible, float ratingEarned, string answer, bool correct) =>
        analyticService.LogQuestionAnswer(
            _activitySessionId, _activityId, _questionId, QuestionPresentedId, ratingPossible, ratingEarned, answer, correct);

    /// <summary>
    /// Fills in the lesson on the object it is given and returns that same object, so the extra
    /// fields of a more specific type stay on it.
    /// </summary>
    private KivoActivityStartedCustomData WithLesson(KivoActivityStartedCustomData data)
    {
        (data.LessonId, data.LessonVersion) = (_lessonId, _lessonVersion);
        return data;
    }

    private void SendStart(bool isResume, KivoActivityStartedCustomData data) => analyticService.LogActivitySessionStarted(
        _activitySessionId, ActivityIdText, _activityLabel, _activityType, isResume, _launchContext, data);
}
