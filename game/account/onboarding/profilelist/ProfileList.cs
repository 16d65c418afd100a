using App.Account;
using App.Account.Children;
using App.Loading;
using App.UI.Buttons;
using App.UI.Kit;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.Onboarding.Scripts.ProfileList;

/// <summary>The children of the family on their bench, and a place for one more.</summary>
public sealed class ProfileList : Component
{
    private readonly FlowGuard _guard = new();

    public event Action? OnAddProfile;

    /// <summary>A child plays from now on, and the family is known.</summary>
    public event Action? OnPickProfile;

    public required AccountModel Account { get; init; }

    public required IApi Api { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required BenchPages Pages { get; init; }

    public required NodeTemplate ProfileTemplate { get; init; }
    public required NodeTemplate AddTemplate { get; init; }

    /// <summary>The last child has just come: the bench opens where it stands.</summary>
    public bool HasNewChild { get; set; }

    /// <summary>Lets a child play without asking anybody. False when the family has no such child.</summary>
    public async Task<bool> DirectlyPickProfile(string profileUuid)
    {
        if (!Activate(profileUuid))
        {
            return false;
        }

        await UpdateOnboardingStatus();
        OnPickProfile?.Invoke();
        return true;
    }

    protected override void OnEnable()
    {
        Account.ProfileModel.OnChildrenChanged += ShowChildren;
        ShowChildren();
    }

    protected override void OnDisable() => Account.ProfileModel.OnChildrenChanged -= ShowChildren;

    private void ShowChildren() => Loop.Forget(FillBench(Token));

    private bool Activate(string profileUuid)
    {
        var profiles = Account.ProfileModel;
        return (profileUuid == profiles.ActiveProfileUuid && !profiles.IsPlayerUnknown) || profiles.ChangeProfile(profileUuid);
    }

    /// <summary>Never fails: whether the server knows it or not, the child may play.</summary>
    private async Task UpdateOnboardingStatus()
    {
        var account = Account.AccountUuid;
        try
        {
            var request = new AcAccount.CompleteOnboardingRequest { AccountUuid = account };
            await Api.RequestProtobuf<AcAccount.CompleteOnboardingResponse>("account_complete_onboarding", request.ToByteArray());
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, $"Error while updating onboarding status for {account}");
        }
    }

    private async Task FillBench(CancellationToken ct)
    {
        var children = Account.ProfileModel.ChildProfiles;
        var cards = new List<Node>();
        foreach (var child in children)
        {
            var button = ProfileTemplate.Instantiate<ProfileButton>();
            button.Init(child.ProfileDetails?.FirstName ?? "", child.ProfileUuid, ChildFace.Of(child), ProfileSelectClicked);
            cards.Add(button.Node);
        }

        var add = AddTemplate.Instantiate();
        add.Need<Button>().Clicked += Add;
        cards.Add(add);
        foreach (var (i, card) in cards.Index())
        {
            card.PopIn(i * Motion.BetweenPopIns);

            // The place for one more child says so only while there is none.
            if (i == 0 || i < children.Count)
            {
                card.Add(new TapMe());
            }
        }

        await Pages.Lay(cards, shown: HasNewChild ? children.Count - 1 : 0, ct);
    }

    private void Add()
    {
        if (!_guard.IsBusy)
        {
            OnAddProfile?.Invoke();
        }
    }

    private void ProfileSelectClicked(string profileUuid) => Loop.Forget(_guard.Run(async () =>
    {
        if (!Activate(profileUuid))
        {
            return;
        }

        LoadingScreen.ShowIndicator();
        await UpdateOnboardingStatus().WaitAsync(Token);
        LoadingScreen.HideIndicator();
        OnPickProfile?.Invoke();
    }));
}
