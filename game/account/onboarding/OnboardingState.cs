using Zerin.State;

namespace App.Onboarding.Scripts;

public sealed class OnboardingState : State
{
    public string ParentVideoUrl { get; init; } = "";
}
