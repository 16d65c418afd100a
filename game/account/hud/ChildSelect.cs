using App.Account;
using App.Loading;
using App.LoginRouting;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.UI.Scripts;

/// <summary>Lists the children of the family: one tap, and another one plays.</summary>
public sealed class ChildSelect : Component
{
    private readonly FlowGuard _guard = new();
    private SidebarFunctions? _parents;

    public required Popup Popup { get; init; }

    public required NodeTemplate ChildTemplate { get; init; }

    public required UiNode ChildrenContainer { get; init; }

    public required PillButton LogoutButton { get; init; }

    public Action? OnDismiss { get; set; }

    public Action? OnLogout { get; set; }

    /// <summary>Gets the uuid of the child that was chosen.</summary>
    public Action<string>? OnChildChange { get; set; }

    private static ProfileModel Family => GlobalContext.Need<AccountModel>().ProfileModel;

    public void ShowChildSelect()
    {
        foreach (var old in ChildrenContainer.Children.ToArray())
        {
            old.DestroyNow();
        }

        foreach (var child in Family.ChildProfiles)
        {
            ChildTemplate.Instantiate<Child>(ChildrenContainer).Init(
                child.ProfileDetails?.FirstName ?? "", child.ProfileUuid, ChildFace.Of(child), child.ProfileUuid == Family.ActiveProfileUuid, SwitchUser);
        }

        Popup.Active = true;
    }

    public void HideChildSelect()
    {
        OnDismiss?.Invoke();
        Loop.Forget(Popup.Hide(Token));
    }

    public void SwitchUser(string childUuid) => Loop.Forget(_guard.Run(async () =>
    {
        if (Family.ChangeProfile(childUuid))
        {
            OnChildChange?.Invoke(childUuid);
            await GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
            await LoginRoutingService.SpeakLanguageOf(Family).WaitAsync(Token);
            GlobalContext.Need<Navigator>().PushAndReplaceNamed("LearningPathBridge");
        }
    }));

    protected override void OnCreate()
    {
        _parents = new SidebarFunctions(() => OnLogout?.Invoke(), null, null);
        Popup.Background.Clicked += HideChildSelect;
        Popup.CloseButton?.Clicked += HideChildSelect;
        LogoutButton.Clicked += _parents.Logout; // Asks for a grown-up first.
    }

    protected override void OnDestroy()
    {
        Popup.Background.Clicked -= HideChildSelect;
        Popup.CloseButton?.Clicked -= HideChildSelect;
        _parents?.Destroy();
    }
}
