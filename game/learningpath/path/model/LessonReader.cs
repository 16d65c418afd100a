using App.LearningPath.Scripts;

namespace App.LearningPath.Path.Model;

/// <summary>Turns the lessons that the services send into the records of the path.</summary>
internal sealed class LessonReader(LpPath.GetResponse path)
{
    private static readonly char[] TitleBreaks = [' ', ':'];

    /// <summary>The lesson's activities; the unit starts with the first of them when it is the unit's first lesson.</summary>
    public List<ActivityData> GetActivityDataFromLesson(PsLesson.ProfileLesson lesson, bool isFirstInUnit)
    {
        var (number, numberInLevel) = (ParseLessonNumberFromLesson(lesson), GetIndexOfLessonInLevel(lesson.Id));
        return [.. lesson.Nodes.Activity.Select((node, index) => new ActivityData
        {
            Node = node,
            LessonId = lesson.Id,
            IsLessonStart = index == 0,
            IsUnitStart = index == 0 && isFirstInUnit,
            IsLevelStart = index == 0 && isFirstInUnit && lesson.Unit == 1,
            ActivityIndexInLesson = index + 1,
            LessonNumberInLevel = numberInLevel,
            LessonNumber = number,
            LessonName = lesson.Title,
            Level = lesson.Level,
            Unit = lesson.Unit + 1,
        })];
    }

    public static List<PrizeData> GetPrizeDataFromLesson(PsLesson.ProfileLesson lesson) =>
        [.. lesson.Nodes.Prize.Select(node => new PrizeData { Node = node, LessonId = lesson.Id, VocabWords = [.. lesson.VocabWords] })];

    /// <summary>What the child's display calls it: its name, or its number when it has none.</summary>
    public static string NameFor(PsLesson.ProfileLesson lesson) =>
        lesson.DisplayName.Length > 0 ? lesson.DisplayName : $"{ParseLessonNumberFromLesson(lesson)}";

    /// <summary>12 of "Lesson 12: Colours"; 0 when the title has no number there.</summary>
    internal static int ParseLessonNumberFromLesson(PsLesson.ProfileLesson lesson) =>
        lesson.Title.Split(TitleBreaks) is [_, var second, ..] && int.TryParse(second, out var number) ? number : 0;

    private int GetIndexOfLessonInLevel(string lessonId)
    {
        var count = 0;
        for (var unit = 0; unit < path.Units.Count; unit++)
        {
            foreach (var id in path.Units[unit].LessonIds)
            {
                count++;
                if (id == lessonId)
                {
                    return count;
                }
            }
        }

        return -1;
    }
}
