using System.ComponentModel;
using App.Account;
using App.DebugMenu;
using App.LearningPath.Scripts;
using App.Tools.Panel;
using App.Utilities;
using BuildVariant.Scripts;
using Google.Protobuf;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.LearningPath.Tools;

/// <summary>Moves the child along its path without playing.</summary>
[DisplayName("Path")]
public sealed class LearningPathDebugMenu
{
    private IReadOnlyList<(int First, int Last)>? _units;

    [Category("Learning path")]
    [DisplayName("Learning Path Version")]
    public int LearningPathVersion => VersionInfo.LearningPathVersion;

    [DisplayName("Skip Current Activity")]
    public Task SkipCurrentActivity() => Skip(toEndOfLesson: false);

    [DisplayName("Skip Current Lesson")]
    public Task SkipCurrentLesson() => Skip(toEndOfLesson: true);

    /// <summary>Counted over the whole path, from 1.</summary>
    [DisplayName("Lesson")]
    public int LessonSequence { get; set; } = 1;

    [DisplayName("Go To Lesson")]
    public Task GoToLesson() => GoToLessonSequence(LessonSequence);

    [DisplayName("Unit")]
    public int UnitSequence { get; set; } = 1;

    [DisplayName("Go To Unit")]
    public async Task GoToUnit()
    {
        _units ??= await FetchUnitStartAndEnd();
        if (UnitSequence < 1 || UnitSequence > _units.Count)
        {
            Log.Error($"There is no unit {UnitSequence}, only 1 to {_units.Count}.");
            return;
        }

        await GoToLessonSequence(_units[UnitSequence - 1].First);
    }

    [DisplayName("Show or hide the lessons of each unit")]
    public async Task ToggleLessonList()
    {
        _units ??= await FetchUnitStartAndEnd();
        LessonList = LessonList.Length > 0 ? "" : string.Join('\n', _units.Index().Select(static unit => $"Unit {unit.Index + 1}: {unit.Item.First} - {unit.Item.Last}"));
    }

    [DisplayName("Lesson List")]
    public string LessonList { get; private set; } = "";

    [DisplayName("Release Cache")]
    public void ReleaseCache() => ReturnToPath();

    [DisplayName("LP Validator Tool")]
    public Task GoToValidatorTool() => ActivitiesDebugOptions.Open("LPValidation", null);

    /// <summary>The lessons of each unit, counted over the whole path; paths in their order, and their units by number.</summary>
    internal static IReadOnlyList<(int First, int Last)> NumberUnits(LpPath.GetByLocaleResponse reply)
    {
        var last = 0;
        return
        [
            .. reply.Paths.SelectMany(static path => path.Units.OrderBy(static unit => unit.Key)).Select(unit =>
            {
                var first = last + 1;
                last += unit.Value.LessonIds.Count;
                return (first, last);
            }),
        ];
    }

    private static async Task<IReadOnlyList<(int First, int Last)>> FetchUnitStartAndEnd() =>
        NumberUnits(await ToolApi.Call<LpPath.GetByLocaleResponse>("path_get_locale", new LpPath.GetByLocaleRequest { Locale = BuildVariantSystem.Locale }));

    private static Task Skip(bool toEndOfLesson) => Move<PsActivity.SkipResponse>(
        "skip_activity", child => new PsActivity.SkipRequest { ProfileUuid = child, SkipToEndOfLesson = toEndOfLesson, LearningPathVersion = VersionInfo.LearningPathVersion });

    private static Task GoToLessonSequence(int lessonSequence) => Move<PsLesson.SetProgressByLessonSequenceResponse>(
        "lesson_sequence", child => new PsLesson.SetProgressByLessonSequenceRequest { ProfileUuid = child, LessonSequence = lessonSequence });

    private static async Task Move<T>(string endpoint, Func<string, IMessage> request) where T : IMessage<T>, new()
    {
        try
        {
            await ToolApi.Call<T>(endpoint, request(GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid ?? ""));
            ReturnToPath();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "Make sure that a child is playing before you skip ahead.");
        }
    }

    /// <summary>The path is built anew where the child is on it.</summary>
    internal static void ReturnToPath()
    {
        LearningPathModel.ReleaseCache();
        var navigator = GlobalContext.Need<Navigator>();
        if ($"{navigator.TopItem}".Contains("LearningPath", StringComparison.Ordinal))
        {
            navigator.PushAndReplaceNamed("LearningPathBridge");
        }
    }
}
