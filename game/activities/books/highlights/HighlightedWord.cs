using System.Numerics;
using App.Activities.Books.Player;
using Zerin.ECS.V1;

namespace App.Activities.Books.Highlights;

/// <summary>The box of a word, in units of the page from its upper left corner.</summary>
/// <param name="Time">From the beginning of the word until its box has grown to its full width.</param>
internal sealed record HighlightedWord(Entity Entity, string Page, TimeWindow Time, Vector2 Corner, Vector2 Size)
{
    public static HighlightedWord Of(Entity entity) => new(
        entity,
        entity.Read("parent", "uuid") ?? "",
        new((float)entity.Number("highlight", "start_time"), (float)entity.Number("highlight", "end_time")),
        new((float)entity.Number("transform", "x"), (float)entity.Number("transform", "y")),
        new((float)entity.Number("highlight", "end_width"), (float)entity.Number("transform", "height")));
}
