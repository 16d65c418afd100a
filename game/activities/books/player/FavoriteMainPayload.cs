namespace Zerin.ECS.V1;

/// <summary>The books that a child likes best, for hosts whose service keeps them.</summary>
public sealed record FavoriteMainPayload(bool Success, FavoriteMainPayload.Body? Payload)
{
    public sealed record Body(Favorite[]? Favorites);

    public sealed record Favorite(int ActivityId, int ItemId);
}
