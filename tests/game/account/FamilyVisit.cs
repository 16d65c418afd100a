using App.Account;
using App.Loading;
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

    public static ProfileModel Profiles => GlobalContext.Context.GetBinding<AccountModel>().Value.ProfileModel;

    public static string? Playing => Profiles.ActiveProfile?.ProfileDetails.FirstName;

    public static IEnumerable<string> Children => Profiles.ChildProfiles.Select(static child => child.ProfileDetails.FirstName);

    public void RunToBench()
    {
        RunUntil(() => Scene.FindAll<ProfileList>().Any(static list => list.IsActive), 30, "the family's bench");
        Uncover();
    }

    /// <summary>Waits until the loading screen is gone.</summary>
    public void Uncover()
    {
        RunUntil(static () => !GlobalContext.Context.GetBinding<ILoadingScreen>().Value.IsFullLayoutUp(), 30, "the end of the loading screen");

        // It never just flashes up.
        Run(2);
    }

    /// <summary>Fills in the form with the keyboard alone.</summary>
    public void AddChild(string name)
    {
        RunToBench();
        Click("Add");
        Run(0.5);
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
