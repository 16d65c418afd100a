using App.Loading;
using App.Onboarding.Scripts.ProfileForm;
using App.UI.ParentGate;
using Zerin.Navigation;

namespace App.Account.Children;

/// <summary>The way to the questions about one more child. Only grown-ups bring one.</summary>
public sealed class NewChild(AccountModel account, Navigator navigator, ILoadingScreen loadingScreen)
{
    private readonly ParentGateOpener _parentGate = new();

    public async Task Bring(CancellationToken ct)
    {
        if (await _parentGate.Ask().WaitAsync(ct))
        {
            await loadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
            await ProfileForm.GetProfileInfo(account).WaitAsync(ct);
            navigator.PushNamed("Onboarding");
        }
    }

    /// <summary>To be called by whoever made this.</summary>
    public void Release() => _parentGate.Release();
}
