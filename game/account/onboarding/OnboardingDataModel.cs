using Zerin.State;

namespace App.Onboarding.Scripts;

/// <summary>What the first visit shows to parents.</summary>
public sealed class OnboardingDataModel(string parentVideoUrl) : Model<OnboardingState>(new OnboardingState { ParentVideoUrl = parentVideoUrl })
{
    public string ParentVideoUrl => State.ParentVideoUrl;
}
