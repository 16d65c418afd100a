using System.Globalization;
using System.Text.Json;
using Kivo.Rules;

[assembly: ActivityKind<LpBook.GetBookContentResponse>("BOOK")]

namespace LearningPathServiceProtoLayer.Book.V2;

public sealed partial class GetBookContentResponse : ICheckedContent
{
    private const string Time = "timeSettings";

    /// <summary>What at least one thing of each book has.</summary>
    private static readonly (string Component, string Why)[] Needed =
    [
        ("pageCoverFront", "a cover that opens"),
        ("pageSpread", "pages that lie side by side"),
        ("pageCoverBack", "a cover that closes it"),
        (Time, "a length"),
        ("bookSettings", "a title and a size"),
        ("playerSettings", "to lie open: this game has no room for books that are held upright"),
    ];

    /// <summary>Where its things name files.</summary>
    private static readonly (string Component, string Field, AssetSort Sort)[] Files =
        [("image", "url", AssetSort.Picture), ("audio", "url", AssetSort.Sound), ("thing", "audio", AssetSort.Sound)];

    /// <summary>Where they name pages.</summary>
    private static readonly (string Component, string Field)[] Pages =
    [
        ("parent", "uuid"), ("pageCoverFront", "content"), ("pageCoverBack", "content"), ("pageSingle", "content"),
        ("pageSpread", "left_content"), ("pageSpread", "right_content"),
    ];

    /// <summary>Where they have numbers, though all that is known of them are texts.</summary>
    private static readonly (string Component, string Field)[] Numbers =
    [
        ("time", "start"), ("time", "end"), ("pageSingle", "number"),
        ("transform", "x"), ("transform", "y"), ("transform", "height"),
        ("highlight", "start_time"), ("highlight", "end_time"), ("highlight", "end_width"),
        ("thing", "x"), ("thing", "y"), ("thing", "width"), ("thing", "height"),
    ];

    public IEnumerable<string> FindOwnFaults()
    {
        if (Read() is not { } things)
        {
            return ["A book needs the list of its things as its content."];
        }

        var entries = things.SelectMany(static thing => thing.Entries).ToArray();
        var names = things.Select(static thing => thing.Name).ToHashSet();
        var components = things.SelectMany(static thing => thing.Components).ToHashSet();
        return
        [
            .. Needed.Where(needed => !components.Contains(needed.Component))
                .Select(static needed => $"The book has no {needed.Component}; it needs {needed.Why}."),
            .. things.Where(static thing => thing.Components.Contains(Time) && !thing.Entries.Any(IsLength))
                .Select(static thing => $"'{thing.Name}' needs a length in seconds as the duration of its {Time}."),
            .. entries.Where(static entry => Numbers.Contains((entry.Component, entry.Field)) && NumberOf(entry) is null)
                .Select(static entry => $"'{entry.Thing}' needs a number as {entry.Field} of its {entry.Component}, not '{entry.Value}'."),
            .. entries.Where(entry => Pages.Contains((entry.Component, entry.Field)) && !names.Contains(entry.Value))
                .Select(static entry => $"'{entry.Thing}' names '{entry.Value}' as {entry.Field} of its {entry.Component}, which the book doesn't have."),
        ];
    }

    /// <summary>The pictures of its pages, and what is heard there.</summary>
    public IEnumerable<NamedAsset> FindOwnAssets() =>
        from thing in Read() ?? [] // The rules above tell it.
        from entry in thing.Entries
        from file in Files
        where (file.Component, file.Field) == (entry.Component, entry.Field)
        select new NamedAsset($"game.book_content[{entry.Thing}].{entry.Component}", entry.Value, file.Sort);

    private static bool IsLength(Entry entry) => entry is { Component: Time, Field: "duration" } && NumberOf(entry) > 0;

    private static double? NumberOf(Entry entry) =>
        double.TryParse(entry.Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number) ? number : null;

    private List<Thing>? Read()
    {
        try
        {
            using var things = JsonDocument.Parse(Game?.BookContent ?? "");
            return [.. things.RootElement.EnumerateArray().Select(Read)];
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or KeyNotFoundException)
        {
            return null;
        }
    }

    private static Thing Read(JsonElement thing)
    {
        var name = thing.GetProperty("uuid").GetString() ?? "";
        var components = thing.GetProperty("components").EnumerateObject().ToArray();
        var entries =
            from component in components
            from field in component.Value.EnumerateObject()
            select new Entry(name, component.Name, field.Name, $"{field.Value}");
        return new(name, [.. components.Select(static component => component.Name)], [.. entries]);
    }

    private sealed record Thing(string Name, string[] Components, Entry[] Entries);

    private sealed record Entry(string Thing, string Component, string Field, string Value);
}
