namespace Tevra.Runtime.User;

/// <summary>Knows who plays. What is not known yet is null.</summary>
public interface IUserInfoProvider
{
    string? AccountId { set; }
    string? ProfileId { set; }
    string? UserToProductId { set; }

    void Initialize(string? accountId, string? profileId, string? userToProductId);

    /// <summary>A copy that later changes don't reach.</summary>
    IReadOnlyDictionary<string, string?> GetEventUser();
}
