using Zerin.Engine;
using Zerin.State;

namespace App.CoreServices.Identity;

/// <summary>The two values that say who plays here. Neither is ever written to a log or an error report.</summary>
public class IdentityModel : Model<IdentityState>
{
    private const string TokenKey = "token";
    private const string AccountSeedKey = "identityDeviceId";

    public IdentityModel() : this(new IdentityState()) { }

    public IdentityModel(IdentityState state) : base(state) { }

    public string Token
    {
        get => State.Token.Length > 0 ? State.Token : Read(TokenKey);
        set
        {
            State.Token = value;
            Secrets.Set(TokenKey, value);
            NotifyListeners();
        }
    }

    public string AccountSeed
    {
        get => State.AccountSeed.Length > 0 ? State.AccountSeed : Read(AccountSeedKey);
        set
        {
            State.AccountSeed = value;
            Secrets.Set(AccountSeedKey, value);
            NotifyListeners();
        }
    }

    // Earlier versions kept both values among the preferences.
    private static string Read(string key)
    {
        if (Secrets.Get(key) is { } value)
        {
            return value;
        }

        var old = Preferences.GetString(key);
        if (old.Length > 0 && Secrets.Set(key, old))
        {
            Preferences.Delete(key);
        }

        return old;
    }
}
