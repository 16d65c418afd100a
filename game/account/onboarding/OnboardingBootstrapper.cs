using App.Account;

namespace App.Onboarding.Scripts;

/// <summary>Fetches what the first visit needs before it can begin.</summary>
public sealed class OnboardingBootstrapper(AccountModel account)
{
    /// <summary>Path of the parents' film below the content root.</summary>
    public Task<string> GetVideoUrl() => account.GetParentOnboardingPath();
}
