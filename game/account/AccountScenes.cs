/*
 * Registers the pages, samples and asset templates of the account area under their names, then
 * lets ParentScreens add those for parents. The Build methods are handed over and not called here,
 * so a new screen needs its own line in Register. The assembly attribute points to this type.
 */
using App.Account.Announcements;
using App.Account.Onboarding;
using App.Account.Permissions;
using App.Account.StandaloneVideo;
using App.Account.StudentSelector;
using App.Core.Startup;
using App.DesktopSettingsMenu.Scripts;
using App.UI.Kit;
using Zerin.Engine;

[assembly: Scenes<App.Account.AccountScenes>]

namespace App.Account;

/// <summary>Names the scenes of accounts, children and parents.</summary>
public sealed class AccountScenes : IScenes
{
    public static void Register()
    {
        Assets.Register(DesktopMenuTemplate.Address, new NodeTemplate("DesktopMenu", DesktopMenuTemplate.Build));
        Samples.RegisterPage(OnboardingScene.Name, OnboardingScene.Build);
        Samples.Register("NewChild", OnboardingScene.BuildFormSample);
        Samples.Register("WelcomeBack", OnboardingScene.BuildWelcomeSample);
        Samples.RegisterPage(StudentSelectorScene.Name, StudentSelectorScene.Build);
        Samples.Register("Children", StudentSelectorScene.BuildSample);
        Samples.RegisterPage(PermissionScene.Name, PermissionScene.Build);
        Samples.Register("Permissions", PermissionScene.BuildSample);
        Assets.Register(AnnouncementTemplate.Address, new NodeTemplate("Announcements", AnnouncementTemplate.Build));
        Samples.Register("Announcements", AnnouncementSample.Build);
        // Opening the sample is asynchronous and the callback can't wait for it, so the task is
        // given to Loop.Forget.
        Samples.RegisterPage(VideoScene.Name, VideoScene.Build, static navigator => Loop.Forget(VideoScene.OpenSample(navigator)));
        ParentScreens.Register();
    }
}
