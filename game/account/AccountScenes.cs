using App.Onboarding.Scripts;
using Zerin.Engine;

namespace App.Account;

/// <summary>Names the scenes of accounts, children and parents.</summary>
public static class AccountScenes
{
    public static void Register() =>
        Scene.Register("Onboarding", static () => [new Node("Camera", new Camera()), new Node("Onboarding", new OnboardingController())]);
}
