using Zerin.State;

namespace App.Account;

/// <summary>The signed-in account. Its texts are null until the server has told them.</summary>
public sealed class AccountState : State
{
    /// <summary>The owner and all children, in the server's order.</summary>
    public List<string> ProfileUuids { get; } = [];

    public AcAccount.AccountType AccountType { get; set; }

    public string? AccountUuid { get; set; }

    public string? OwnerProfileUuid { get; set; }

    public string? UserToProductUuid { get; set; }

    public string? GroupUuid { get; set; }

    public bool IsLegacyAccount { get; set; }

    public bool OnBoardingComplete { get; set; }

    public List<AcAccount.ActionItem> ActionItems { get; set; } = [];
}
