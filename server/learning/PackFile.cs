namespace Kivo.Server.Learning;

/// <summary>lessons.json as it stands; content-format.md explains each entry.</summary>
internal sealed record PackFile(
    string Locale,
    IReadOnlyList<PackFile.Path> Paths,
    IReadOnlyList<PackFile.Area> Areas,
    IReadOnlyList<PackFile.Announcement> Announcements)
{
    public static PackFile Read(Entry entry) => new(
        entry.Text("locale"),
        entry.List("paths", Path.Read),
        entry.List("areas", Area.Read),
        entry.List("announcements", Announcement.Read));

    internal sealed record Path(string Id, string Title, IReadOnlyList<Unit> Units)
    {
        public static Path Read(Entry entry) => new(entry.Text("id"), entry.Text("title"), entry.List("units", Unit.Read));
    }

    internal sealed record Unit(string Environment, IReadOnlyList<Lesson> Lessons)
    {
        public static Unit Read(Entry entry) => new(entry.Text("environment"), entry.List("lessons", Lesson.Read));
    }

    internal sealed record Lesson(string Id, string Title, IReadOnlyList<int> Activities, Chest? Chest)
    {
        public static Lesson Read(Entry entry) => new(
            entry.Text("id"), entry.Text("title"), entry.Numbers("activities"), entry.Part("chest", PackFile.Chest.Read));
    }

    internal sealed record Chest(int Tickets, IReadOnlyList<string> Words)
    {
        public static Chest Read(Entry entry) => new(entry.Number("tickets"), entry.Texts("words"));
    }

    internal sealed record Area(
        string Label,
        string Title,
        IReadOnlyList<Category> Categories,
        IReadOnlyList<Banner> Banners,
        IReadOnlyList<AreaActivity> Activities)
    {
        public static Area Read(Entry entry) => new(
            entry.Text("label"),
            entry.Text("title"),
            entry.List("categories", Category.Read),
            entry.List("banners", Banner.Read),
            entry.List("activities", AreaActivity.Read));
    }

    internal sealed record AreaActivity(int Id, int Cost, IReadOnlyList<string> Categories)
    {
        public static AreaActivity Read(Entry entry) => new(entry.Number("id"), entry.Number("cost"), entry.Texts("categories"));
    }

    internal sealed record Category(string Label, string Title, string Image)
    {
        public static Category Read(Entry entry) => new(entry.Text("label"), entry.Text("title"), entry.Text("image", ""));
    }

    internal sealed record Banner(string Label, string Image, string Action)
    {
        public static Banner Read(Entry entry) => new(entry.Text("label"), entry.Text("image"), entry.Text("action", ""));
    }

    internal sealed record Announcement(string Id, string Picture, string Sound, int Times, int After, string Route, string Loading)
    {
        public static Announcement Read(Entry entry) => new(
            entry.Text("id"),
            entry.Text("picture"),
            entry.Text("sound", ""),
            entry.Number("times", 1),
            entry.Number("after", 0),
            entry.Text("route", ""),
            entry.Text("loading", "FULL"));
    }
}
