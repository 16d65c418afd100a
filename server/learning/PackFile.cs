namespace Kivo.Server.Learning;

/// <summary>lessons.json as it stands; content-format.md explains each entry.</summary>
internal sealed record PackFile(
    string Locale,
    IReadOnlyList<PackFile.Path> Paths,
    IReadOnlyList<PackFile.Area>? Areas = null,
    IReadOnlyList<PackFile.Announcement>? Announcements = null)
{
    internal sealed record Path(string Id, string Title, IReadOnlyList<Unit> Units);

    internal sealed record Unit(string Environment, IReadOnlyList<Lesson> Lessons);

    internal sealed record Lesson(string Id, string Title, IReadOnlyList<int> Activities, Chest? Chest = null);

    internal sealed record Chest(int Tickets, IReadOnlyList<string>? Words = null);

    internal sealed record Area(
        string Label,
        string Title,
        IReadOnlyList<AreaActivity> Activities,
        IReadOnlyList<Category>? Categories = null,
        IReadOnlyList<Banner>? Banners = null,
        string Background = "");

    internal sealed record AreaActivity(int Id, int Cost, IReadOnlyList<string>? Categories = null);

    internal sealed record Category(string Label, string Title, string Image = "");

    internal sealed record Banner(string Label, string Image, string Action = "");

    internal sealed record Announcement(
        string Id,
        string Picture,
        string Sound = "",
        int Times = 1,
        string Route = "",
        string Loading = "");
}
