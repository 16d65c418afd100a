namespace Kivo.Rules;

/// <summary>lessons.json as it stands; server/content-format.md explains each entry. The service and the check of the lessons read it here.</summary>
public sealed record PackFile(
    string Locale,
    IReadOnlyList<PackFile.Path> Paths,
    IReadOnlyList<PackFile.Area> Areas,
    IReadOnlyList<PackFile.Announcement> Announcements)
{
    public static PackFile Read(PackEntry entry) => new(
        entry.Text("locale"),
        entry.List("paths", Path.Read),
        entry.List("areas", Area.Read),
        entry.List("announcements", Announcement.Read));

    public sealed record Path(string Id, string Title, IReadOnlyList<Unit> Units)
    {
        public static Path Read(PackEntry entry) => new(entry.Text("id"), entry.Text("title"), entry.List("units", Unit.Read));
    }

    public sealed record Unit(string Environment, IReadOnlyList<Lesson> Lessons)
    {
        public static Unit Read(PackEntry entry) => new(entry.Text("environment"), entry.List("lessons", Lesson.Read));
    }

    public sealed record Lesson(string Id, string Title, IReadOnlyList<int> Activities, Chest? Chest)
    {
        public static Lesson Read(PackEntry entry) => new(
            entry.Text("id"), entry.Text("title"), entry.Numbers("activities"), entry.Part("chest", PackFile.Chest.Read));
    }

    public sealed record Chest(int Tickets, IReadOnlyList<string> Words)
    {
        public static Chest Read(PackEntry entry) => new(entry.Number("tickets"), entry.Texts("words"));
    }

    public sealed record Area(
        string Label,
        string Title,
        IReadOnlyList<Category> Categories,
        IReadOnlyList<Banner> Banners,
        IReadOnlyList<AreaActivity> Activities)
    {
        public static Area Read(PackEntry entry) => new(
            entry.Text("label"),
            entry.Text("title"),
            entry.List("categories", Category.Read),
            entry.List("banners", Banner.Read),
            entry.List("activities", AreaActivity.Read));
    }

    /// <param name="Copies">The same game at later places of the path. It is listed once.</param>
    public sealed record AreaActivity(int Id, int Cost, IReadOnlyList<string> Categories, IReadOnlyList<int> Copies)
    {
        public static AreaActivity Read(PackEntry entry) => new(entry.Number("id"), entry.Number("cost"), entry.Texts("categories"), entry.Numbers("copies"));
    }

    public sealed record Category(string Label, string Title, string Image)
    {
        public static Category Read(PackEntry entry) => new(entry.Text("label"), entry.Text("title"), entry.Text("image", ""));
    }

    public sealed record Banner(string Label, string Image, string Action)
    {
        public static Banner Read(PackEntry entry) => new(entry.Text("label"), entry.Text("image"), entry.Text("action", ""));
    }

    public sealed record Announcement(string Id, string Picture, string Sound, int Times, int After, int Before, string Route, string Loading)
    {
        public static Announcement Read(PackEntry entry) => new(
            entry.Text("id"),
            entry.Text("picture"),
            entry.Text("sound", ""),
            entry.Number("times", 1),
            entry.Number("after", 0),
            entry.Number("before", int.MaxValue),
            entry.Text("route", ""),
            entry.Text("loading", "FULL"));
    }
}
