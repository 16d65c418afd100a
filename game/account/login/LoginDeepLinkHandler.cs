using App.CoreServices.Identity;
using BuildVariant.Scripts;
using Kivo.Api;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace App.Login.Scripts;

/// <summary>
/// Reads the links by which login pages come back to the game: their query is a JSON object. Anybody can send a link, so
/// what can't be read is no login.
/// </summary>
public sealed class LoginDeepLinkHandler
{
    private const string TokenTerm = "token";
    private const string NavigationTerm = "sceneToLoad";

    public event Action<NavigationLoginMessage>? NavigationPayloadReceived;

    public event Action<TokenLoginMessage>? TokenPayloadReceived;

    public static bool IsTokenPayload(string p) => p.Contains(TokenTerm, StringComparison.Ordinal);

    public static bool IsNavigationPayload(string p) => p.Contains(NavigationTerm, StringComparison.Ordinal);

    /// <summary>Whether a link has anything to do with the login.</summary>
    public static bool IsLogin(string rawQueryString) => Read(rawQueryString) is not null;

    /// <summary>
    /// Whether a link brings another session, which the service knows. Anybody can write the word "token" into one, and who opens
    /// the same link twice is signed in already.
    /// </summary>
    public static async Task<bool> BringsSession(string rawQueryString, IApi api, AuthenticationService authentication) =>
        Read(rawQueryString) is TokenLoginMessage login && (login.internal_token.Length > 0 || login.token.Length > 0) &&
        !authentication.IsSignedInWith(login.internal_token, login.token) &&
        await AuthenticationService.IsValid(api, login.token, login.internal_token);

    /// <summary>False when the link is no login.</summary>
    public bool HandleLoginDeepLink(string rawUrl, string rawQueryString, IReadOnlyDictionary<string, string> query)
    {
        switch (Read(rawQueryString))
        {
            case TokenLoginMessage login:
                TokenPayloadReceived?.Invoke(login);
                return true;
            case NavigationLoginMessage page:
                NavigationPayloadReceived?.Invoke(page);
                return true;
            default:
                return false;
        }
    }

    private static object? Read(string rawQueryString)
    {
        var payload = Uri.UnescapeDataString(rawQueryString);
        if (!IsTokenPayload(payload) && !IsNavigationPayload(payload))
        {
            return null;
        }

        try
        {
            var values = JObject.Parse(payload);
            return IsTokenPayload(payload) ? ReadTokens(values) : new NavigationLoginMessage(
                Text(values, NavigationTerm), Text(values, "customParams"), Text(values, "actionName"));
        }
        catch (JsonException)
        {
            Log.Warning("A link to the login can't be read; it is ignored.");
            return null;
        }
    }

    private static TokenLoginMessage ReadTokens(JObject values)
    {
        // The link that started the game is looked at before the settings are read.
        var partnerKey = BuildVariantSystem.Initialized ? BuildVariantSystem.Config.ExternalAuthTokenKey : null;
        return new TokenLoginMessage(
            Text(values, TokenTerm),
            Text(values, "user_uuid"),
            Text(values, "internal_token"),
            string.IsNullOrEmpty(partnerKey) ? "" : Text(values, partnerKey));
    }

    private static string Text(JObject values, string key) => values[key] is JValue { Type: JTokenType.String } text ? (string?)text ?? "" : "";
}
