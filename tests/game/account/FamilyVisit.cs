using App.Account;
using App.Onboarding.Scripts.ProfileList;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Account;

/// <summary>A family at its computer, asked who is playing.</summary>
internal sealed class FamilyVisit : GameHarness
{
    private const string FirstPage = "LearningPath_Ftue";

    // To the year, the latest; to the month, the first; done.
    private static readonly Key[] Keys = [Zerin.Engine.Key.Tab, Zerin.Engine.Key.Down, Zerin.Engine.Key.Tab, Zerin.Engine.Key.Down, Zerin.Engine.Key.Enter];

    public FamilyVisit(TestHome home, bool isInstant = false) : base(home, isInstant)
    {
    }

    public static ProfileModel Profiles => GlobalContext.Need<AccountModel>().ProfileModel;

    public static string? Playing => Profiles.ActiveProfile?.ProfileDetails.FirstName;

    public static IEnumerable<string> Children => Profiles.ChildProfiles.Select(static child => child.ProfileDetails.FirstName);

    public void RunToBench()
    {
        RunUntil(() => Scene.FindAll<ProfileList>().Any(static list => list.IsActive), 30, "the family's bench");
        Uncover();
    }

    public void AddChild(string name)
    {
        RunToBench();
        Click("Add");
        Run(0.5);
        FillIn(name);
    }

    /// <summary>Answers the questions about a new child with the keyboard alone.</summary>
    public void FillIn(string name)
    {
        Type(name);
        foreach (var key in Keys)
        {
            Key(key);
        }

        Run(1);
    }

    /// <summary>Taps twice, as children do.</summary>
    public void Pick(string child)
    {
        Click(child);
        Click(child);
        RunUntilScene(FirstPage);
    }
}
