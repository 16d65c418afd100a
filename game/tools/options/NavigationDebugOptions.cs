using System.ComponentModel;

namespace App.DebugMenu;

/// <summary>Pages that a child reaches from its path.</summary>
[DisplayName("Pages")]
public sealed class NavigationDebugOptions
{
    [Category("Navigation")]
    [DisplayName("Learning path")]
    public Task GoToLearningPath() => OpenPlain("LearningPathBridge");

    [DisplayName("Adventure book")]
    public Task GoToAdventureBook() => OpenPlain("AdventureBook");

    [DisplayName("Ticket town")]
    public Task GoToTicketTown() => OpenPlain("TicketTownMap");

    [DisplayName("Pet park")]
    public Task GoToZivOzaz() => OpenPlain("ZivOzaz");

    [DisplayName("Options")]
    public Task GoToOptionsMenu() => OpenPlain("OptionsMenuTest");

    [DisplayName("All pages")]
    public Task GoToDebugMenu() => OpenPlain("DebugMenu");

    private static Task OpenPlain(string route) => ActivitiesDebugOptions.Open(route, null);
}
