using App.Utilities;
using BuildVariant.Scripts;
using Google.Protobuf;
using Kivo.Api;
using Zerin.State;

namespace App.Activities.Frame;

/// <summary>Reads the whole course from the service: every lesson with its activities and words.</summary>
internal static class CourseReader
{
    private const int LessonsACall = 20;

    /// <summary>In the order of the path. A lesson that the service doesn't know is left out.</summary>
    public static Task<IReadOnlyList<LpLesson.LessonObj>> Read(CancellationToken ct) => Read(BuildVariantSystem.Locale, ct);

    /// <inheritdoc cref="Read(CancellationToken)"/>
    /// <param name="locale">Of the path, such as "en-US".</param>
    /// <param name="ct">Ends with whoever asks.</param>
    public static async Task<IReadOnlyList<LpLesson.LessonObj>> Read(string locale, CancellationToken ct)
    {
        var paths = await Call<LpPath.GetByLocaleResponse>("path_get_locale", new LpPath.GetByLocaleRequest { Locale = locale }).WaitAsync(ct);
        var ids = paths.Paths.SelectMany(static path => path.Units.OrderBy(static unit => unit.Key).SelectMany(static unit => unit.Value.LessonIds)).ToArray();
        var lessons = new List<LpLesson.LessonObj>();
        foreach (var some in ids.Chunk(LessonsACall))
        {
            var reply = await Call<LpLesson.GetInfoResponse>(
                "lesson_get_info", new LpLesson.GetInfoRequest { LessonIds = { some }, LearningPathVersion = VersionInfo.LearningPathVersion }).WaitAsync(ct);
            lessons.AddRange(some.Select(id => reply.Lessons.GetValueOrDefault(id)).OfType<LpLesson.LessonObj>());
        }

        return lessons;
    }

    /// <summary>A refusal is an answer for whoever makes lessons, not the end of the game.</summary>
    private static Task<T> Call<T>(string endpoint, IMessage request) where T : IMessage<T>, new() =>
        GlobalContext.Need<IApi>().RequestProtobuf<T>(endpoint, request.ToByteArray(), RequestArgs.Usual with { HandlesRefusal = true }, isCritical: false);
}
