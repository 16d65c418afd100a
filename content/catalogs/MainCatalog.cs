using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Games.Sequencing;
using ContentPack.Games.WordGames;
using ContentPack.Lessons;
using ContentPack.Pets;
using ContentPack.Speech;
using ContentPack.Stage;
using Newtonsoft.Json;
using SkiaSharp;
using Zerin.Engine;

namespace ContentPack.Catalogs;

/// <summary>What the path and all activities share: pictures of things, the everyday words, voices and music.</summary>
public static class MainCatalog
{
    private const int BannerWidth = 1440;
    private const int BannerHeight = 195;

    private static readonly Rect Horizon = new(0, 528, 2592, 351);

    public static string FolderOf(string locale) => $"content/{locale}/RemoteBundles/kivo-engine-content/{CatalogSheet.Edition}";

    public static CatalogSheet From(Course course, IEnumerable<string> emoji, IEnumerable<World> worlds)
    {
        var (sources, words) = (course.Sources, course.AllWords);
        var sheet = new CatalogSheet(FolderOf(course.Locale));
        var drawings = emoji.Select(static name => (Name: name, NamedIn: "content/art/emoji.json"))
            .Concat(words.Select(static word => (Name: word.Picture, NamedIn: $"{word.Place}")));
        foreach (var (name, file) in drawings.DistinctBy(static drawing => drawing.Name))
        {
            sheet.AddText($"emoji_{name}", $"emoji/{name}.svg", sources.Emoji.DrawingOf(name, file, $"'{name}'"));
        }

        foreach (var word in words)
        {
            sheet.AddName(word.ToContent().Image, $"emoji/{word.Picture}.svg");
        }

        // The game looks a word's picture up by the word as it is written.
        sheet.AddText(
            "addressable_config_vocab_words_images",
            "words/pictures.json",
            JsonConvert.SerializeObject(words.ToDictionary(static word => word.Text, static word => word.Id), Formatting.Indented));
        foreach (var line in course.Speech.Everywhere)
        {
            sheet.AddCopy(course.Speech.FileOf(line.Who, line.Text), "voices", SpokenLines.AddressOf(line));
            if (line.Id.StartsWith("ticket_town_", StringComparison.Ordinal))
            {
                sheet.AddName(line.Id, $"voices/{SpokenLines.AddressOf(line)}.ogg"); // The hosts of the houses have names of their own.
            }
        }

        // The jingle is part of the logo's video.
        foreach (var tune in sources.FilesOf("music", "*.ogg").Where(static file => !file.EndsWith("logo_jingle.ogg", StringComparison.Ordinal)))
        {
            sheet.AddCopy(tune, "music");
        }

        // What lies on the path and in the adventure book under names of its own.
        sheet.AddText("tickettown_ticket", "path/ticket.svg", SvgFile.Sized(sources.PathOf("art/ticket.svg")));
        sheet.AddCopy(sources.PathOf("music/book_music.ogg"), "book", "adventure_book_bg_audio");
        foreach (var leaves in sources.FilesOf("book", "leaves-*.svg"))
        {
            var number = Path.GetFileNameWithoutExtension(leaves).Split('-')[1];
            sheet.AddText($"adventure_book_background_leaves_{number}", $"book/leaves-{number}.svg", SvgFile.Sized(leaves));
        }

        sheet.AddBanner(0, new SceneDrawing(sources, "book/new-activities.svg"), new SKRect(0, 0, BannerWidth, BannerHeight));
        foreach (var (index, world) in worlds.Index())
        {
            sheet.AddBanner(index + 1, sources, world.Environment);
        }

        Places.AddTo(sheet, sources, worlds);
        foreach (var place in sources.FilesOf("places", "*.svg").Select(static file => Path.GetFileNameWithoutExtension(file)))
        {
            sheet.AddText(place.Replace('-', '_'), $"places/{place}.svg", new SceneDrawing(sources, $"places/{place}.svg").Whole);
        }

        PetPark.Read(course).AddTo(sheet, course);
        FoodMachine.AddTo(sheet, course);
        sheet.AddCopy(sources.PathOf("hamster/pieces.json"), "hamster", "hamster_piece_data");
        sheet.AddCopy(sources.PathOf("hamster/playlist.json"), "hamster", "hamster_bgm_playlist");
        sheet.AddCopy(sources.PathOf("town/sample-area.json"), "town", "MockActivityAreaGet");
        sheet.AddCopy(sources.PathOf("town/sample-activities.json"), "town", "MockActivityAreaEnumearateActivities");
        return sheet;
    }

    /// <summary>A strip of a scene, shown over the pages of a unit.</summary>
    private static void AddBanner(this CatalogSheet sheet, int unit, SceneDrawing scene, SKRect part) => sheet.Add(
        $"adventure_book_unit_image_{unit}",
        $"book/unit-{unit}.png",
        $"{scene.Whole} {part}",
        () => Raster.Draw((int)part.Width, (int)part.Height, canvas =>
        {
            using var picture = Raster.Read(scene.Whole);
            canvas.Translate(-part.Left, -part.Top);
            canvas.DrawPicture(picture);
        }));

    /// <summary>The horizon of a world, with its landmark.</summary>
    private static void AddBanner(this CatalogSheet sheet, int unit, Sources sources, string environment) => sheet.Add(
        $"adventure_book_unit_image_{unit}",
        $"book/unit-{unit}.png",
        $"{StageGround.OfBanner(sources, environment).Recipe} {Horizon}",
        () => StageGround.OfBanner(sources, environment).Paint(Horizon, BannerWidth));
}
