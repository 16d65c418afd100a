using App.Account;
using App.Account.Children;
using App.Loading;
using App.LoginRouting;
using App.UI.Audio;
using App.UI.Buttons;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.UI.Scripts;

/// <summary>Lists the children of the family: one tap, and another one plays. Who isn't among them yet finds the way in.</summary>
public sealed class ChildSelect : Component
{
    private readonly FlowGuard _guard = new();
    private SidebarFunctions? _parents;

    public required ProfileModel Family { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    /// <summary>What the button for the parents does. Gets what is called after a logout.</summary>
    public required Func<Action, SidebarFunctions> MakeFunctions { get; init; }

    public required Popup Popup { get; init; }

    public required NodeTemplate ChildTemplate { get; init; }

    public required UiNode ChildrenContainer { get; init; }

    /// <summary>Gives the list the room for so many children, as far as there is any.</summary>
    public required Action<int> MakeRoom { get; init; }

    public required NewChild NewChild { get; init; }

    public required RoundButton AddButton { get; init; }

    public required PillButton LogoutButton { get; init; }

    public Action? OnDismiss { get; set; }

    public Action? OnLogout { get; set; }

    /// <summary>Gets the uuid of the child that was chosen.</summary>
    public Action<string>? OnChildChange { get; set; }

    public void ShowChildSelect()
    {
        ListChildren();
        Popup.Active = true;
        Loop.Forget(Narrator.Say("voice_who_is_playing", Token));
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
            await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
            await LoginRoutingService.SpeakLanguageOf(Family).WaitAsync(Token);
            Navigator.PushAndReplaceNamed("LearningPathBridge");
        }
    }));

    protected override void OnCreate()
    {
        _parents = MakeFunctions(() => OnLogout?.Invoke());
        Popup.Background.Clicked += HideChildSelect;
        Popup.CloseButton?.Clicked += HideChildSelect;
        LogoutButton.Clicked += _parents.Logout; // Asks for a grown-up first.
        AddButton.Clicked += () => Loop.Forget(_guard.Run(() => NewChild.Bring(Token)));
        Family.OnChildrenChanged += ShowChange;
    }

    protected override void OnDestroy()
    {
        Popup.Background.Clicked -= HideChildSelect;
        Popup.CloseButton?.Clicked -= HideChildSelect;
        Family.OnChildrenChanged -= ShowChange;
        _parents?.Destroy();
        NewChild.Release();
    }

    /// <summary>The parents may hide a child on their page, or bring one back, while the list is open.</summary>
    private void ShowChange()
    {
        if (Popup.Active)
        {
            ListChildren();
        }
    }

    private void ListChildren()
    {
        foreach (var old in ChildrenContainer.Children.ToArray())
        {
            old.DestroyNow();
        }

        MakeRoom(Family.ChildProfiles.Count);
        foreach (var child in Family.ChildProfiles)
        {
            ChildTemplate.Instantiate<Child>(ChildrenContainer).Init(
                child.ProfileDetails?.FirstName ?? "", child.ProfileUuid, ChildFace.Of(child), child.ProfileUuid == Family.ActiveProfileUuid, SwitchUser);
        }
    }
}
