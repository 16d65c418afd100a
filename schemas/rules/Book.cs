using System.Text.Json;
using Kivo.Rules;

[assembly: ActivityKind<LpBook.GetBookContentResponse>("BOOK")]

namespace LearningPathServiceProtoLayer.Book.V2;

public sealed partial class GetBookContentResponse : ICheckedContent
{
    /// <summary>What at least one thing of each book has.</summary>
    private static readonly (string Component, string Why)[] Needed =
    [
        ("pageCoverFront", "a cover that opens"),
        ("pageSpread", "pages that lie side by side"),
        ("pageCoverBack", "a cover that closes it"),
        ("timeSettings", "a length"),
        ("bookSettings", "a title and a size"),
        ("playerSettings", "to lie open: this game has no room for books that are held upright"),
    ];

    /// <summary>Where its things name files.</summary>
    private static readonly (string Component, string Field, AssetSort Sort)[] Named =
        [("image", "url", AssetSort.Picture), ("audio", "url", AssetSort.Sound), ("thing", "audio", AssetSort.Sound)];

    public IEnumerable<string> FindOwnFaults()
    {
        if (ReadComponents() is not { } components)
        {
            return ["A book needs the list of its things as its content."];
        }

        return Needed.Where(needed => !components.Contains(needed.Component)).Select(static needed => $"The book has no {needed.Component}; it needs {needed.Why}.");
    }

    /// <summary>The pictures of its pages, and what is heard there.</summary>
    public IEnumerable<NamedAsset> FindOwnAssets()
    {
        try
        {
            using var things = JsonDocument.Parse(Game?.BookContent ?? "");
            return
            [
                .. from thing in things.RootElement.EnumerateArray()
                   from named in Named
                   where thing.GetProperty("components").TryGetProperty(named.Component, out var part) && part.TryGetProperty(named.Field, out _)
                   select new NamedAsset(
                       $"game.book_content[{thing.GetProperty("uuid").GetString()}].{named.Component}",
                       thing.GetProperty("components").GetProperty(named.Component).GetProperty(named.Field).GetString() ?? "",
                       named.Sort),
            ];
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or KeyNotFoundException)
        {
            return []; // The rules above tell it.
        }
    }

    private HashSet<string>? ReadComponents()
    {
        try
        {
            using var things = JsonDocument.Parse(Game?.BookContent ?? "");
            return [.. things.RootElement.EnumerateArray().SelectMany(static thing => thing.GetProperty("components").EnumerateObject().Select(static part => part.Name))];
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or KeyNotFoundException)
        {
            return null;
        }
    }
}
