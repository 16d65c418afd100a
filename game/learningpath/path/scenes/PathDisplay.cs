using App.Account;
using App.Account.Children;
using App.LearningPath.Path.Model;
using App.LearningPath.Scripts;
using App.UI.Kit;
using App.UI.Scripts;

namespace App.LearningPath.Path.Scenes;

/// <summary>What stands over the path: who plays, the tickets, and the lesson in which the character is.</summary>
public sealed class PathDisplay(GameplayUI ui, LearningPathModel unit, ProfileModel family)
{
    private string? _lesson;

    public void Refresh()
    {
        if (family.ActiveProfile is { } profile)
        {
            ui.TicketReadout.Picture.Face = ChildFace.Of(profile);
            ui.TicketReadout.Name = profile.ProfileDetails?.FirstName ?? "";
            ui.TicketReadout.AmountOfTickets = profile.TicketsCount;
        }

        ui.LessonReadout.SetLevel(unit.CurrentLevelTitle);
        ui.LessonReadout.SetLesson(_lesson ?? LessonReader.NameFor(unit.CurrentLesson));
        ui.LessonReadout.ShowNewContentIcon = unit.ShowAdventureBookNewIcon;
    }

    /// <summary>The child reads where its companion is, which may be in another lesson than its next game.</summary>
    public void ShowLessonOf(string activityNodeId)
    {
        if (unit.GetProfileLessonByActivityNodeId(activityNodeId) is { } lesson)
        {
            _lesson = LessonReader.NameFor(lesson);
            ui.LessonReadout.SetLesson(_lesson);
        }
    }

    /// <summary>It has all games, for a child that has seen all worlds.</summary>
    public void InviteToBook() => ui.LessonReadout.AdventureBookButton.Node.Add(new TapMe());
}
