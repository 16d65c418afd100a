using App.Account;
using Zerin.State;

namespace App.Onboarding.Scripts;

/// <summary>Fetches what the first visit needs before it can begin.</summary>
public sealed class OnboardingBootstrapper
{
    /// <summary>Path of the parents' film below the content root.</summary>
    public Task<string> GetVideoUrl() => GlobalContext.Need<AccountModel>().GetParentOnboardingPath();
}
