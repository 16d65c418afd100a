using App.Announcements.Scripts;
using App.DevicePermissions.Scripts;
using App.Onboarding.Scripts;
using App.StudentSelector.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Account;

/// <summary>Names the scenes of accounts, children and parents.</summary>
public static class AccountScenes
{
    public static void Register()
    {
        Samples.RegisterPage(OnboardingScene.Name, OnboardingScene.Build);
        Samples.Register("NewChild", OnboardingScene.BuildFormSample);
        Samples.Register("WelcomeBack", OnboardingScene.BuildWelcomeSample);
        Samples.RegisterPage(StudentSelectorScene.Name, StudentSelectorScene.Build);
        Samples.Register("Children", StudentSelectorScene.BuildSample);
        Samples.RegisterPage(PermissionScene.Name, PermissionScene.Build);
        Samples.Register("Permissions", PermissionScene.BuildSample);
        Assets.Register(AnnouncementTemplate.Address, new NodeTemplate("Announcements", AnnouncementTemplate.Build));
        Samples.Register("Announcements", AnnouncementSample.Build);
        ParentScreens.Register();
    }
}
