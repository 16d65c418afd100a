using App.CoreServices.Identity;
using App.Utilities;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.Account.Hud;

/// <summary>Knows where the family's own page on the web is.</summary>
public sealed class ParentPage(IApi api, ApiUrl addresses, IdentityModel identity, AccountModel account)
{
    /// <summary>It lets the family in, so it is nobody else's business.</summary>
    public async Task<string> FindAddress() => (await AskForAddress())
        .Replace("{{token}}", identity.Token, StringComparison.Ordinal)
        .Replace("{{account_uuid}}", account.AccountUuid, StringComparison.Ordinal)
        .Replace("{{appversion}}", Application.Version, StringComparison.Ordinal);

    /// <summary>Only who is signed in hears of the family's own page, and at the start nobody was.</summary>
    private async Task<string> AskForAddress()
    {
        try
        {
            var request = new AcResource.EnumerateRequest { Platform = AcResource.Platform.Mobile };
            var reply = await api.RequestProtobuf<AcResource.EnumerateResponse>(
                "account_enumerate", request.ToByteArray(), RequestArgs.For(isAsked: false), isCritical: false);
            return reply.ExternalUrls.ParentSectionUrl;
        }
        catch (ApiException)
        {
            return addresses.External.ParentSectionUrl;
        }
    }
}
