using Zerin.State;

namespace App.CoreServices.Identity;

public class IdentityState : State
{
    public string Token { get; set; } = "";

    /// <summary>User name of the account that this device made for itself, and all that it needs to sign in.</summary>
    public string AccountSeed { get; set; } = "";
}
