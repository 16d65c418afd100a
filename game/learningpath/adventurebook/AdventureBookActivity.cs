namespace App.LearningPath.AdventureBook;

/// <summary>One activity on a page, with the lesson it belongs to.</summary>
/// <param name="LessonId">On the page of new activities they come from different lessons.</param>
/// <param name="CanBePlayed">Others are still ahead of the child and only looked at.</param>
public sealed record AdventureBookActivity(PsLesson.ActivityNode Node, string LessonId, bool CanBePlayed);
