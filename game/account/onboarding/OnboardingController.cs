using App.Account;
using App.Loading;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Onboarding.Scripts;

/// <summary>Brings a new family to the learning path: makes the first child and lets it play.</summary>
public sealed class OnboardingController : Component
{
    private const string LearningPathBridge = "LearningPathBridge";
    private const string GenericError = "GenericError";

    private readonly Navigator _navigator = GlobalContext.Context.GetBinding<Navigator>().Value;
    private readonly AccountModel _account = GlobalContext.Context.GetBinding<AccountModel>().Value;
    private readonly ILoadingScreen _loadingScreen = GlobalContext.Context.GetBinding<ILoadingScreen>().Value;

    protected override void OnStart() => Loop.Forget(PerformFrictionlessOnboarding(Token));

    private async Task PerformFrictionlessOnboarding(CancellationToken ct)
    {
        _loadingScreen.ShowIndicator();
        // A start that was cut off before its end has left its child behind.
        var child = _account.ProfileModel.ActiveProfileUuid
            ?? await _account.ProfileModel.CreateDefaultChild(_account.GroupUuid ?? "").WaitAsync(ct);
        if (child is null)
        {
            _loadingScreen.HideIndicator();
            _navigator.PushAndReplaceNamed(GenericError);
            return;
        }

        await _account.GetAccount(_account.AccountUuid).WaitAsync(ct);
        await _account.ProfileModel.GetProfileInfoFromApi(_account.ProfileUuids).WaitAsync(ct);
        _account.ProfileModel.ChangeProfile(child);
        await UpdateOnboardingStatus().WaitAsync(ct);
        _loadingScreen.HideIndicator();
        _navigator.PushAndReplaceNamed(LearningPathBridge);
    }

    private async Task UpdateOnboardingStatus()
    {
        try
        {
            var request = new AcAccount.CompleteOnboardingRequest { AccountUuid = _account.AccountUuid };
            await GlobalContext.Context.GetBinding<IApi>().Value
                .RequestProtobuf<AcAccount.CompleteOnboardingResponse>("account_complete_onboarding", request.ToByteArray());
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, $"Error while updating onboarding status for {_account.AccountUuid}");
        }
    }
}
