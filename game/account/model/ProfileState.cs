using Zerin.State;

namespace App.Account;

/// <summary>The profiles of the signed-in account.</summary>
public sealed class ProfileState : State
{
    /// <summary>Owner included, in the server's order.</summary>
    public OrderedDictionary<string, PsProfile.ProfileObj> Profiles { get; } = [];

    /// <summary>The child who plays; null until one is chosen or asked for.</summary>
    public string? ActiveProfileUuid { get; set; }
}
