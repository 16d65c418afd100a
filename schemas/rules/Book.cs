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

    public IEnumerable<string> FindOwnFaults()
    {
        if (ReadComponents() is not { } components)
        {
            return ["A book needs the list of its things as its content."];
        }

        return Needed.Where(needed => !components.Contains(needed.Component)).Select(static needed => $"The book has no {needed.Component}; it needs {needed.Why}.");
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
