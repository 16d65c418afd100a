using System.Globalization;
using App.Activities.Frame;
using App.Loading;
using App.Tools.Panel;
using App.UI.Buttons;
using App.UI.Kit;
using Kivo.Api;
using Kivo.Rules;
using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.State;

namespace App.ActivityValidation.Scripts;

/// <summary>
/// Loads everything that activities name: those whose numbers are typed, those of a lesson, or all of the course. What only the running game can
/// tell: that a picture can be drawn and a sound be heard.
/// </summary>
public sealed class ActivityValidationTool : Component
{
    private const string WordPicture = "shared_images_words_";

    private readonly FlowGuard _run = new();
    private readonly SortedSet<string> _failed = new(StringComparer.Ordinal);

    public required InputPanel Input { get; init; }

    public required OutputPanel Output { get; init; }

    /// <summary>Takes the report to another program, as soon as there is one.</summary>
    public required PillButton Copy { get; init; }

    /// <summary>Takes only the addresses that failed, each once.</summary>
    public required PillButton CopyFailed { get; init; }

    public required ProgressBar Progress { get; init; }

    /// <summary>Names the lesson that is looked at.</summary>
    public required Text Lesson { get; init; }

    protected override void OnStart()
    {
        Input.Submit.Clicked += Start;
        Copy.Clicked += Output.CopyToClipboard;
        CopyFailed.Clicked += CopyAddresses;
        Copy.Active = CopyFailed.Active = false;
        Loop.Forget(GlobalContext.Need<ILoadingScreen>().HideFull());
    }

    protected override void OnDestroy()
    {
        Input.Submit.Clicked -= Start;
        Copy.Clicked -= Output.CopyToClipboard;
        CopyFailed.Clicked -= CopyAddresses;
    }

    private void CopyAddresses() => Application.CopyText(string.Join('\n', _failed));

    private void Start() => Loop.Forget(_run.Run(async () =>
    {
        Input.Submit.Interactable = false;
        Output.Clear();
        _failed.Clear();
        try
        {
            if (Input.WantedVersion is { } version)
            {
                await Validate(Input.Entries, version, Token);
                await Output.ShowEnd(Token);
            }
            else
            {
                Output.Log($"Invalid Activity Version '{Input.Version.Field.Value}'");
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e);
            Output.Log($"The check could not go on: {e.Message}");
        }
        finally
        {
            Input.Submit.Interactable = Copy.Active = CopyFailed.Active = true;
            Lesson.Words = "";
        }
    }));

    private async Task Validate(IReadOnlyList<string> wanted, int version, CancellationToken ct)
    {
        var resources = await ToolApi.Call<LpResource.EnumerateResponse>("learning_path_enumerate", new LpResource.EnumerateRequest()).WaitAsync(ct);
        var lessons = await CourseReader.Read(Input.Locale.Field.Value, ct);
        if (lessons.FirstOrDefault()?.Locale is { Length: > 0 } locale && locale != Input.Locale.Field.Value)
        {
            Output.Log($"There are no lessons in '{Input.Locale.Field.Value}'; these are in '{locale}'");
        }

        if (Input.WantsOnlyWords)
        {
            var (words, count) = (new WholeAssets(), lessons.Sum(static lesson => lesson.VocabWords.Count));
            await ValidateWords(lessons, words);
            LogEnd(count - _failed.Count, count);
            return;
        }

        var known = lessons.SelectMany(static lesson => lesson.Nodes.Activity.Select(node => (node.ActivityId, node.ActivityType, lesson.Title)))
            .GroupBy(static node => node.ActivityId).ToDictionary(static nodes => nodes.Key, static nodes => nodes.First());
        var kind = Input.WantedKind;
        var ofKind = known.Values.Where(node => kind is null || node.ActivityType == kind).Select(static node => node.ActivityId);
        var ids = wanted.Count > 0 ? await FindActivities(wanted, lessons, ct) : [.. ofKind];
        var (whole, successful, done) = (new WholeAssets(), 0, 0);
        foreach (var id in ids)
        {
            var (_, type, lesson) = known.GetValueOrDefault(id);
            Lesson.Words = lesson ?? "";
            successful += await Validate(id, type ?? kind, version, whole, resources.ContentPaths.ThumbnailUrl, ct) ? 1 : 0;
            Progress.Share = ++done / (float)ids.Count;
        }

        await ValidateIcons(known.Values.Where(node => ids.Contains(node.ActivityId)).Select(static node => node.ActivityType), resources, whole).WaitAsync(ct);
        await ValidateOwnMedia(whole, ct);
        if (wanted.Count == 0)
        {
            await ValidateWords(lessons, whole);
        }

        LogEnd(successful, ids.Count);
    }

    private void LogEnd(int successful, int count)
    {
        if (_failed.Count > 0)
        {
            Output.Log($"These failed:\n    {string.Join("\n    ", _failed)}");
        }

        Output.Log($"=== Done validating! Success: {successful}/{count} ===");
    }

    /// <summary>An entry that names nothing is told, and the others are looked at all the same.</summary>
    private async Task<IReadOnlyList<int>> FindActivities(IEnumerable<string> wanted, IReadOnlyList<LpLesson.LessonObj> lessons, CancellationToken ct)
    {
        var ids = new List<int>();
        foreach (var entry in wanted)
        {
            var numbers = entry.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(static part => int.TryParse(part, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : (int?)null).ToArray();
            switch (numbers)
            {
                case [{ } id]:
                    ids.Add(id);
                    break;
                case [{ } level, { } number] when await FindLesson(level, number, lessons, ct) is { } lesson:
                    ids.AddRange(lesson.Nodes.Activity.Select(static node => node.ActivityId));
                    break;
                case [{ }, { }]:
                    Output.Log($"There is no lesson '{entry}'");
                    break;
                default:
                    Output.Log($"Invalid id '{entry}'");
                    break;
            }
        }

        return ids;
    }

    private static async Task<LpLesson.LessonObj?> FindLesson(int level, int number, IEnumerable<LpLesson.LessonObj> lessons, CancellationToken ct)
    {
        try
        {
            var request = new LpPath.GetLessonIdBySequenceRequest { Level = level, LessonSequence = number };
            var id = (await ToolApi.Call<LpPath.GetLessonIdBySequenceResponse>("get_lesson_sequence", request).WaitAsync(ct)).LessonId;
            return lessons.FirstOrDefault(known => known.Id == id);
        }
        catch (ApiException e)
        {
            Log.Exception(e);
            return null;
        }
    }

    private async Task<bool> Validate(int id, string? type, int version, WholeAssets whole, string thumbnails, CancellationToken ct)
    {
        if (type is null)
        {
            Output.Log($"No lesson has an activity '{id}'. Choose its kind to look at it all the same");
            return false;
        }

        try
        {
            var data = await ValidateActivity.ValidateAsync(id, type, version, whole, thumbnails, ct);
            Output.Log(data.GetResultsSummary());
            data.Faults.ForEach(fault => Output.Log($"    {fault}"));
            _failed.UnionWith(data.Assets.Where(static asset => asset.Damage is not null).Select(static asset => asset.Asset.Address));
            LogAll(data.Assets);
            return data.Passed;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e);
            Output.Log($"ERROR on id {id} version {version}: {e.Message}");
            return false;
        }
    }

    /// <summary>The path and the houses show by a small sign what kind of game it is.</summary>
    private async Task ValidateIcons(IEnumerable<string> kinds, LpResource.EnumerateResponse resources, WholeAssets whole)
    {
        foreach (var kind in kinds.Distinct())
        {
            var icon = resources.ContentPaths.ActivityTypeIcon.Replace("{{activity_type}}", kind.ToLowerInvariant(), StringComparison.Ordinal);
            if (await whole.FindDamage(resources.ApiDomains.CdnRootUrl + icon) is { } damage)
            {
                _failed.Add(icon);
                Output.Log($"{kind} has no icon '{icon}': {damage}");
            }
        }
    }

    /// <summary>What the games bring along to every lesson.</summary>
    private async Task ValidateOwnMedia(WholeAssets whole, CancellationToken ct)
    {
        var assets = await Task.WhenAll(OwnMedia.All.Select(async own => (Asset: own, Damage: await ValidateActivity.FindDamage(own, whole)))).WaitAsync(ct);
        foreach (var (own, damage) in assets.Where(static own => own.Damage is not null))
        {
            _failed.Add(own.Address);
            Output.Log($"All games need {own.Entry}: '{own.Address}': {damage}");
        }

        LogAll(assets);
    }

    private void LogAll(IEnumerable<(NamedAsset Asset, string? Damage)> assets)
    {
        foreach (var (asset, damage) in Input.Verbose.Toggle.IsOn ? assets : [])
        {
            Log.Info($"    {asset.Entry}: '{asset.Address}': {damage ?? "loaded"}");
        }
    }

    /// <summary>The prizes of each lesson's chest.</summary>
    private async Task ValidateWords(IReadOnlyList<LpLesson.LessonObj> lessons, WholeAssets whole)
    {
        await AddressableMapping.LoadConfig(AddressableMapping.VocabWordsImages);
        foreach (var (i, lesson) in lessons.Index())
        {
            Lesson.Words = lesson.Title;
            Progress.Share = (i + 1f) / lessons.Count;
            foreach (var word in lesson.VocabWords)
            {
                var picture = WordPicture + AddressableMapping.GetAddressFromConfig(AddressableMapping.VocabWordsImages, word);
                if (await whole.FindDamage(picture) is { } damage)
                {
                    _failed.Add(picture);
                    Output.Log($"{lesson.Title}: the word '{word}' has no picture: {damage}");
                }
            }
        }
    }
}
