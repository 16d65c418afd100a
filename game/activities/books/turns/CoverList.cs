/*
 * Prepares the covers of one kind when a service starts: each is hidden, its content entity is
 * marked, and both are returned with the cover's time. IsCover looks for that mark, so it holds
 * only once Start has run.
 */
using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;

namespace App.Activities.Books.Turns;

internal static class CoverList
{
    private const string Component = "page_Number";

    /// <summary>Both covers keep their pictures: either may be seen at any moment.</summary>
    public static bool IsCover(Entity container) => container.Read(Component, "isCover") is not null;

    /// <param name="number">Sorts it before or behind all pages.</param>
    public static Cover[] Start(IECSBookPlayerAPIService book, string kind, string number) =>
    [
        .. book.EntitiesContainingType(kind, "time").Select(cover =>
        {
            cover.SetState(Activation.Hidden);
            // A cover without a content id is still listed, with null content, so callers must
            // allow for that.
            var content = cover.Read(kind, "content") is { Length: > 0 } uuid ? book.FindEntityByUUID(uuid, book.UUIDEntityContainerDictionary) : null;
            content?.Write(Component, "number", number);
            content?.Write(Component, "isCover", "true");
            return new Cover(cover, TimeWindow.Of(cover), content);
        }),
    ];

    public sealed record Cover(Entity Entity, TimeWindow Time, Entity? Content);
}
