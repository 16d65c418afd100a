/*
 * Checks the made pack from both sides: untouched it has no faults, and one wrong value in one of
 * its files is reported as exactly one fault. The other tests compare names: media of the words
 * and names quoted in the game's C# sources must be in the shared catalogs, and catalog names that
 * the game quotes must be in OwnMedia. The pack is shared with other tests, so A_mistake_is_named
 * puts back the file it changes.
 */
using System.Text.RegularExpressions;
using Kivo.Rules;
using Newtonsoft.Json.Linq;

namespace ContentPack.Tests;

[Collection(PackTests.Name)]
public sealed partial class RuleTests(MadePack pack)
{
    [Fact]
    public void The_pack_keeps_all_rules() => Assert.Empty(pack.Read().FindFaults());

    /// <summary>
    /// A row gives a file, a JSON path into it, the new value as JSON and a part of the expected
    /// fault. Texts therefore bring their own quotes, while a bare 9 becomes a number.
    /// </summary>
    [Theory]
    [InlineData("lessons.json", "paths[0].units[0].environment", "\"japan\"", "no world \"japan\"")]
    [InlineData("lessons.json", "paths[0].units[1].lessons[0].id", "\"garden-1\"", "\"garden-1\" is taken")]
    [InlineData("lessons.json", "paths[0].units[1].lessons[0].title", "\"\"", "needs an id and a title")]
    [InlineData("lessons.json", "paths[0].units[0].lessons[0].activities", "[5189, 77]", "no activity 77")]
    [InlineData("lessons.json", "paths[0].units[0].lessons[0].activities[1]", "\"1 x\"", "lessons 1: \"activities\" holds whole numbers")]
    [InlineData("lessons.json", "areas[0].activities[0].cost", "\"many\"", "areas 1, activities 1: \"cost\" needs a whole number")]
    [InlineData("lessons.json", "paths[0].units[0].lessons[0].chest.words", "[\"aple\"]", "no picture of \"aple\"")]
    [InlineData("lessons.json", "paths[0].units[0].lessons[0].chest.tickets", "9", "2 to 5 tickets")]
    [InlineData("lessons.json", "announcements[0].picture", "\"/content/announcements/none.png\"", "no file /content/announcements/none.png")]
    [InlineData("questions.json", "round.phases[0].correct_word", """{"text": "Gus", "image": "shared_images_words_gus"}""", "comes back in")]
    [InlineData("activities/5188.json", "content.game.boards[2].pieces[3].image_path", "\"puzzle_5188_3_99\"", "'puzzle_5188_3_99'")]
    [InlineData("activities/5188.json", "content.environment.background_music_path", "\"/music/polka.ogg\"", "'puzzle_polka'")]
    [InlineData("activities/49075.json", "content.game.rounds[0].phases[0].correct_word.image", "\"shared_images_words_aple\"", "'shared_images_words_aple'")]
    [InlineData("activities/49075.json", "content.environment.host.welcome", "\"voice_hurry\"", "'voice_hurry'")]
    [InlineData("activities/49075.json", "content.environment.host.reactions.correct", """["voice_great_job", "voice_oops"]""", "'voice_oops'")]
    [InlineData("activities/3507.json", "content.environment.host.reaction_videos.correct[1]", "\"a_joke\"", "'a_joke'")]
    [InlineData("activities/3806.json", "content.game.pet.color_options[1]", "\"blue\"", "'zivozaz_lion_blue'")]
    [InlineData("activities/5188.json", "content.game.boards[1].pieces[3].audio_path", "\"/content/songs/none.ogg\"", "no file /content/songs/none.ogg")]
    [InlineData("activities/5188.json", "content.game.boards[1].pieces[3].x", "1", "4 x 3 pieces")]
    [InlineData("activities/5188.json", "content.game.boards[1].board_image_path", "\"puzzle_5188_1_1\"", "the same picture")]
    [InlineData("activities/3300.json", "content.game.rounds[1].round_number", "\"one x\"", "content.game.rounds[1].round_number: ")]
    [InlineData("activities/2340.json", "content.game.boards[0].pieces[1].id", "1", "numbered from 1")]
    [InlineData("activities/2340.json", "content.activity_scoring.stars_earned[0].minimum", "0.1", "from the highest minimum")]
    public void A_mistake_is_named(string file, string entry, string value, string fault)
    {
        var path = pack.PathOf(file);
        var text = File.ReadAllText(path);
        try
        {
            var changed = JToken.Parse(text);
            // A path that leads nowhere gives null and ends the test with an exception, so a row
            // whose entry has moved does not pass unnoticed.
            changed.SelectToken(entry)!.Replace(JToken.Parse(value));
            File.WriteAllText(path, changed.ToString());
            // Single also fails when the mistake brings a second fault with it, so one wrong value
            // must not be reported twice.
            Assert.Contains(fault, Assert.Single(pack.Read().FindFaults(isNew: true)).ToString(), StringComparison.Ordinal);
        }
        finally
        {
            // The text goes back as it was read, not as parsed JSON, whose layout could differ.
            // This happens even when the assertion fails, or later tests would read the broken
            // file.
            File.WriteAllText(path, text);
        }
    }

    [Fact]
    public void Every_word_brings_its_picture_and_voice_into_an_activity()
    {
        var words = pack.Course.AllWords.Select(static word => word.ToContent());
        Assert.Empty(words.SelectMany(static word => (string[])[word.Image, word.Audio]).Except(pack.Read().Shared));
    }

    /// <summary>
    /// Except leaves the names that no catalog has, so a failure lists just those.
    /// </summary>
    [Fact]
    public void Every_picture_and_sound_that_the_game_names_is_in_a_catalog() => Assert.Empty(NamedIn(Address()).Except(pack.Read().Shared));

    /// <summary>Otherwise whoever takes it out of a catalog is not told.</summary>
    [Fact]
    public void Everything_of_a_catalog_that_the_game_names_is_in_a_list_of_the_checks() =>
        Assert.Empty(NamedIn(Text()).Intersect(pack.Read().Shared).Except(OwnMedia.All.Select(static own => own.Address)));

    /// <summary>
    /// Searches the game folder that lies beside the folder of the sources. Group 1 is the name
    /// without its quotes. Address wants a known prefix and a small letter or digit at the end, so
    /// "voice_oops" counts and a bare "voice_" does not.
    /// </summary>
    private IEnumerable<string> NamedIn(Regex address) => Directory.EnumerateFiles(Path.Combine(pack.Course.Sources.Folder, "..", "game"), "*.cs", SearchOption.AllDirectories)
        .SelectMany(file => address.Matches(File.ReadAllText(file)).Select(static match => match.Groups[1].Value))
        .Distinct();

    // The art house is a place.
    [GeneratedRegex("\"((?!art_house)(?:art|emoji|figure|sound|voice)_[A-Za-z0-9_-]*[a-z0-9])\"")]
    private static partial Regex Address();

    /// <summary>
    /// Takes any quoted text within a line, whatever its prefix. The test then keeps only what is
    /// in a catalog, so names that Address passes over are found too.
    /// </summary>
    [GeneratedRegex("\"([^\"\\n]+)\"")]
    private static partial Regex Text();
}
