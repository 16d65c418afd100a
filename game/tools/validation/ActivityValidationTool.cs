using System.Globalization;
using App.Activities;
using App.DebugMenu;
using App.Loading;
using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;
using Zerin.State;

namespace App.ActivityValidation.Scripts;

/// <summary>
/// Loads everything that activities name: those whose numbers are typed, those of a lesson, or all of the course. What only the running game can
/// tell: that a picture can be drawn and a sound be heard.
/// </summary>
public sealed class ActivityValidationTool : Component
{
    private const int NewestVersion = 0;
    private const string WordPicture = "shared_images_words_";

    private readonly FlowGuard _run = new();

    public required OutputPanel Output { get; init; }

    /// <summary>"2340, 1 3" is an activity, and the third lesson of the first level. Empty for the whole course.</summary>
    public required InputBox Ids { get; init; }

    public required PillButton Submit { get; init; }

    /// <summary>Takes the report to another program, as soon as there is one.</summary>
    public required PillButton Copy { get; init; }

    public required ProgressBar Progress { get; init; }

    protected override void OnStart()
    {
        Submit.Clicked += Start;
        Copy.Clicked += Output.CopyToClipboard;
        Copy.Active = false;
        Loop.Forget(GlobalContext.Need<ILoadingScreen>().HideFull());
    }

    protected override void OnDestroy()
    {
        Submit.Clicked -= Start;
        Copy.Clicked -= Output.CopyToClipboard;
    }

    private static IEnumerable<string> Split(string ids) => ids.Split([',', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    private void Start() => Loop.Forget(_run.Run(async () =>
    {
        Submit.Interactable = false;
        Output.Clear();
        try
        {
            await Validate([.. Split(Ids.Field.Value)], Token);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e);
            Output.Log($"The check could not go on: {e.Message}");
        }
        finally
        {
            Submit.Interactable = Copy.Active = true;
        }
    }));

    private async Task Validate(IReadOnlyList<string> wanted, CancellationToken ct)
    {
        var resources = await ToolApi.Call<LpResource.EnumerateResponse>("learning_path_enumerate", new LpResource.EnumerateRequest()).WaitAsync(ct);
        var thumbnails = resources.ApiDomains.CdnRootUrl + resources.ContentPaths.ThumbnailUrl;
        var lessons = await CourseReader.Read(ct);
        var kinds = lessons.SelectMany(static lesson => lesson.Nodes.Activity).GroupBy(static node => node.ActivityId)
            .ToDictionary(static nodes => nodes.Key.ToString(CultureInfo.InvariantCulture), static nodes => nodes.First().ActivityType);
        var ids = wanted.Count > 0 ? await FindActivities(wanted, lessons, ct) : [.. kinds.Keys];
        var (successful, done) = (0, 0);
        foreach (var id in ids)
        {
            successful += await Validate(id, kinds.GetValueOrDefault(id), thumbnails, ct) ? 1 : 0;
            Progress.Share = ++done / (float)ids.Count;
        }

        if (wanted.Count == 0)
        {
            ValidateWords(lessons);
        }

        Output.Log($"=== Done validating! Success: {successful}/{ids.Count} ===");
    }

    private static async Task<IReadOnlyList<string>> FindActivities(IEnumerable<string> wanted, IReadOnlyList<LpLesson.LessonObj> lessons, CancellationToken ct)
    {
        var ids = new List<string>();
        foreach (var entry in wanted)
        {
            if (entry.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var level, var number])
            {
                ids.Add(entry);
                continue;
            }

            var request = new LpPath.GetLessonIdBySequenceRequest { Level = int.Parse(level, CultureInfo.InvariantCulture), LessonSequence = int.Parse(number, CultureInfo.InvariantCulture) };
            var lesson = (await ToolApi.Call<LpPath.GetLessonIdBySequenceResponse>("get_lesson_sequence", request).WaitAsync(ct)).LessonId;
            ids.AddRange(lessons.First(known => known.Id == lesson).Nodes.Activity.Select(static node => node.ActivityId.ToString(CultureInfo.InvariantCulture)));
        }

        return ids;
    }

    private async Task<bool> Validate(string id, string? type, string thumbnails, CancellationToken ct)
    {
        if (type is null)
        {
            Output.Log($"No lesson has an activity '{id}'");
            return false;
        }

        try
        {
            var data = await ValidateActivity.ValidateAsync(int.Parse(id, CultureInfo.InvariantCulture), type, NewestVersion, thumbnails, ct);
            if (!data.Passed)
            {
                Output.Log(data.GetResultsSummary());
                data.Faults.ForEach(fault => Output.Log($"    {fault}"));
            }

            return data.Passed;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e);
            Output.Log($"ERROR on id {id}: {e.Message}");
            return false;
        }
    }

    private void ValidateWords(IReadOnlyList<LpLesson.LessonObj> lessons)
    {
        foreach (var lesson in lessons)
        {
            foreach (var word in lesson.VocabWords.Where(static word => !Assets.Exists(WordPicture + word)))
            {
                Output.Log($"{lesson.Title}: the word '{word}' has no picture");
            }
        }
    }
}
