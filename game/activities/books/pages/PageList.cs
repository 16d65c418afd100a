using System.Globalization;
using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;

namespace App.Activities.Books.Pages;

/// <summary>What two pages side by side and single ones have in common.</summary>
internal static class PageList
{
    private const int Neighbours = 2;

    /// <summary>All pages of a kind in their order. Every state of the book begins anew.</summary>
    public static Leaf[] Start(IECSBookPlayerAPIService book, string kind, string[] contents, string[] numbers)
    {
        foreach (var entity in book.Entities.Where(static entity => entity.HasState()))
        {
            entity.SetState(Activation.Hidden);
        }

        var pages = book.SortEntitiesByStartTime(book.EntitiesContainingType(kind, "time"));
        foreach (var page in pages)
        {
            page.PrepareState();
            foreach (var (content, number) in contents.Zip(numbers))
            {
                if (page.Read(kind, content) is not { Length: > 0 } uuid)
                {
                    continue;
                }

                var container = book.FindEntityByUUID(uuid, book.UUIDEntityContainerDictionary);
                if (!container.Has("page_Number"))
                {
                    container.Write("page_Number", "number", page.Read(kind, number));
                }
            }
        }

        return [.. pages.Select(page => new Leaf(page, TimeWindow.Of(page), [.. contents.Select(content => ContentOf(book, page.Read(kind, content)))]))];
    }

    /// <summary>The smallest number of a single page; 0 in a book without any.</summary>
    public static int LeastNumber(IECSBookPlayerAPIService book) =>
        book.EntitiesContainingType("pageSingle").Select(static page => (int)page.Number("pageSingle", "number")).DefaultIfEmpty().Min();

    public static string NumberOf(Entity page, string kind, params string[] numbers) =>
        numbers.Select(number => page.Read(kind, number)).FirstOrDefault(static text =>
            int.TryParse(text, CultureInfo.InvariantCulture, out var number) && number != 0) ?? page.Read(kind, numbers[^1]) ?? "";

    /// <summary>Up to two pages behind and before it. Where there is none on a side, what was near there stays so.</summary>
    public static (Leaf[] Previous, Leaf[] Next) FindNeighbours(Leaf[] pages, int index, (Leaf[] Previous, Leaf[] Next) before) => (
        index > 0 ? pages[Math.Max(0, index - Neighbours)..index] : before.Previous,
        index < pages.Length - 1 ? pages[(index + 1)..Math.Min(pages.Length, index + 1 + Neighbours)] : before.Next);

    private static Entity? ContentOf(IECSBookPlayerAPIService book, string? uuid) =>
        string.IsNullOrEmpty(uuid) ? null : book.FindEntityByUUID(uuid, book.UUIDEntityContainerDictionary);

    /// <param name="Contents">Its containers, from left to right; a side may be empty.</param>
    public sealed record Leaf(Entity Entity, TimeWindow Time, Entity?[] Contents);
}
