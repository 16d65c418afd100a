using System.Globalization;
using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;

namespace App.Activities.Books.Turns;

/// <summary>All turns of a book in one way of holding it. The first and the last one open and close its cover.</summary>
internal sealed class TurnSet
{
    public const string Spread = "pageTurn";
    public const string Single = "pageTurnSingle";

    public const double TurnSeconds = 0.65;

    private static readonly string[] PageKinds = ["pageCoverFront", "pageSingle", "pageSpread", "pageCoverBack"];

    private TurnSet(string kind, Turn[] turns)
    {
        Kind = kind;
        (First, Second, NextToLast, Last) = (turns[0], turns[1], turns[^2], turns[^1]);
        Middle = turns[1..^1];
    }

    public string Kind { get; }

    public Turn First { get; }

    public Turn Second { get; }

    public Turn NextToLast { get; }

    public Turn Last { get; }

    /// <summary>Those of the paper alone.</summary>
    public Turn[] Middle { get; }

    /// <summary>Null where there are fewer than two turns: such a book can't be opened and closed.</summary>
    public static TurnSet? Find(IECSBookPlayerAPIService book, string kind)
    {
        var turns = book.SortEntitiesByStartTime(book.EntitiesContainingType(kind, "time")).Select(turn => new Turn(turn, TimeWindow.Of(turn), kind, book)).ToArray();
        return turns.Length < 2 ? null : new(kind, turns);
    }

    /// <summary>Makes up a turn between each two pages that follow each other, covers included.</summary>
    public static void Generate(IECSBookPlayerAPIService book, string kind)
    {
        var isSingle = kind == Single;
        var pages = new[] { "pageCoverFront", isSingle ? "pageSingle" : "pageSpread", "pageCoverBack" }
            .SelectMany(type => book.EntitiesContainingType(type, "time"))
            .OrderBy(static page => page.Number("time", "end"))
            .ToArray();
        foreach (var (from, to) in pages.Zip(pages.Skip(1)))
        {
            var end = from.Number("time", "end");
            book.CreateNewEntity(new()
            {
                ["time"] = new() { ["start"] = Write(end), ["end"] = Write(end + TurnSeconds) },
                [kind] = isSingle ? DescribeSingle(from, to) : DescribeSpread(from, to),
            });
        }
    }

    private static string Write(double number) => number.ToString("R", CultureInfo.InvariantCulture);

    private static Dictionary<string, string?> DescribeSingle(Entity from, Entity to) => new()
    {
        ["from_right_content"] = from.Read(KindOf(from), "content"),
        ["to_right_content"] = to.Read(KindOf(to), "content"),
    };

    private static Dictionary<string, string?> DescribeSpread(Entity from, Entity to) => new()
    {
        ["from_left_content"] = from.Read("pageSpread", "left_content"),
        ["to_left_content"] = to.Read("pageSpread", "left_content") ?? to.Read("pageCoverBack", "content"),
        ["from_right_content"] = from.Read("pageSpread", "right_content") ?? from.Read("pageCoverFront", "content"),
        ["to_right_content"] = to.Read("pageSpread", "right_content"),
    };

    private static string KindOf(Entity page) => PageKinds.First(page.Has);

    /// <summary>A turn and the pages that it touches.</summary>
    internal sealed class Turn(Entity entity, TimeWindow time, string kind, IECSBookPlayerAPIService book)
    {
        public Entity Entity => entity;

        public TimeWindow Time => time;

        /// <summary>Is covered by the page that turns.</summary>
        public Entity? FromLeft { get; } = Find(entity, kind, "from_left_content", book);

        /// <summary>Comes with it.</summary>
        public Entity? ToLeft { get; } = Find(entity, kind, "to_left_content", book);

        /// <summary>Goes with it.</summary>
        public Entity? FromRight { get; } = Find(entity, kind, "from_right_content", book);

        /// <summary>Is found below it.</summary>
        public Entity? ToRight { get; } = Find(entity, kind, "to_right_content", book);

        private static Entity? Find(Entity turn, string kind, string content, IECSBookPlayerAPIService book) =>
            turn.Read(kind, content) is { Length: > 0 } uuid ? book.FindEntityByUUID(uuid, book.UUIDEntityDictionary) : null;
    }
}
