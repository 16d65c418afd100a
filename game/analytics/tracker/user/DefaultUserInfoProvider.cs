namespace Tevra.Runtime.User;

public sealed class DefaultUserInfoProvider : IUserInfoProvider
{
    public string? AccountId { get; set; }
    public string? ProfileId { get; set; }
    public string? UserToProductId { get; set; }

    public void Initialize(string? accountId, string? profileId, string? userToProductId) =>
        (AccountId, ProfileId, UserToProductId) = (accountId, profileId, userToProductId);

    public IReadOnlyDictionary<string, string?> GetEventUser() => new Dictionary<string, string?>
    {
        ["account_uuid"] = AccountId,
        ["profile_uuid"] = ProfileId,
        ["user_to_product_uuid"] = UserToProductId,
    };
}
