/*
 * Proves that FindFaults notices damage to a finished pack. The test harms the files on disk in
 * many ways at once and notes in _expected which file and entry should be named for each. Then it
 * reads the pack a single time and looks for those pairs among the faults. Keep saves the bytes of
 * a file before it is first touched, and Dispose writes them back, which matters because the whole
 * collection shares the pack. A new kind of harm must therefore go through Keep or Harm.
 */
using ContentPack.Rules;
using Kivo.Rules;
using Newtonsoft.Json.Linq;

namespace ContentPack.Tests;

[Collection(PackTests.Name)]
public sealed class DamageTests(MadePack pack) : IDisposable
{
    private enum Damage
    {
        /// <summary>
        /// The file stays, but its address is taken out of the catalog.
        /// </summary>
        Unlisted,
        Deleted,
        /// <summary>
        /// The first half of the bytes is kept, so the file exists and begins as it should.
        /// </summary>
        CutInHalf,
        /// <summary>
        /// The text becomes "{}", which can still be parsed but holds nothing.
        /// </summary>
        Emptied,
    }

    /// <summary>Something that a kind of game names or puts together itself. Of a kind that doesn't stand here, it is the first thing.</summary>
    private static readonly (string Kind, string Thing, Damage Damage)[] Damages =
    [
        ("ANIMATION", "game.video", Damage.CutInHalf),
        ("ART", "environment.background", Damage.CutInHalf),
        ("BOOK", ".image", Damage.Deleted),
        ("LISTEN_FOR_MEANING", "prompt.audio", Damage.Unlisted),
        ("PBN", "_task", Damage.Unlisted),
        ("PUZZLE", "pieces[1].image_path", Damage.Deleted),
        ("PUZZLE_JIGSAW", "_cuts_2", Damage.Unlisted),
        ("QUIZ_SHOW", "environment_type", Damage.Unlisted),
        ("READ_FOR_MEANING", "prompt.audio", Damage.CutInHalf),
        ("READ_TO_ME", "game.video", Damage.Emptied),
        ("SEQUENCING_BITES", "sequencing_bites_pet_transforms", Damage.Unlisted),
        ("SONG", "game.audio_path", Damage.CutInHalf),
        ("SPEECH_PRODUCTION", "reactions.correct", Damage.Unlisted),
        ("SPEECH_REC", "words[0].image", Damage.Deleted),
        ("TRACING", "_sound", Damage.Unlisted),
        ("WORD_BUBBLES", "_bubble", Damage.Unlisted),
        ("WORD_TAPPER", "correct_word.audio", Damage.Deleted),
    ];

    /// <summary>Of what belongs to the games themselves, an effect, praise, music and a picture; and of the maze and the path around them.</summary>
    private static readonly (string File, string Entry, string Address)[] Unlisted =
    [
        ("schemas/rules/OwnEffects.cs", "SecondStar", "sound_star_2"),
        ("schemas/rules/OwnMedia.cs", "WellDone", "voice_well_done"),
        ("schemas/rules/OwnMedia.cs", "ChaseMusic", "chase_music"),
        ("schemas/rules/OwnPictures.cs", "Microphone", "emoji_microphone"),
        ("schemas/rules/OwnPlaces.cs", "Maze", "hamster_piece_data"),
        ("schemas/rules/OwnPlaces.cs", "Path", "sound_chest_open"),
    ];

    /// <summary>Figures of games and of the pet park, whose texts are whole but say nothing.</summary>
    private static readonly string[] Emptied = ["figure_quizmaster_skeleton", "sequencing_bites_machine_skeleton", "zivozaz_cat_atlas"];

    /// <summary>A place far away from the puzzle, and a length that is none.</summary>
    private static readonly (string Kind, string Before, string Nonsense)[] Values = [("PUZZLE", "\"x\": ", "1000"), ("BOOK", "duration\\\":\\\"", "long")];

    /// <summary>Is shown after a letter was traced, if there is one: nothing but its file tells that it should be.</summary>
    private const string Reward = "mrt_picture_s";

    /// <summary>Somebody who plays in films alone.</summary>
    private const string Guest = "farmer";

    /// <summary>
    /// Read while the pack is still undamaged. The harming methods look up numbers, catalogs and
    /// files here.
    /// </summary>
    private readonly FinishedPack _whole = pack.Read();
    /// <summary>
    /// The bytes of each touched file by its full path, as they were before the first harm.
    /// </summary>
    private readonly Dictionary<string, byte[]> _before = [];
    private readonly List<(string File, string Entry)> _expected = [];

    [Fact]
    public void Damage_to_any_kind_of_game_is_named_with_its_file_and_entry()
    {
        HarmGames();
        HarmWhatTheyShare();
        HarmValues();
        var faults = pack.Read().FindFaults().Select(static fault => (fault.File, fault.Entry)).ToHashSet();
        // Only expected faults that weren't found make the test fail. Further ones are allowed, as
        // one damage can show in several places.
        Assert.Empty(_expected.Except(faults));
    }

    public void Dispose()
    {
        // Writing also creates files anew, so deleted ones come back as well.
        foreach (var (path, bytes) in _before)
        {
            File.WriteAllBytes(path, bytes);
        }
    }

    private void HarmGames()
    {
        // Kinds missing from the table are added with an empty thing, which every text contains,
        // so First takes their first asset. A new kind of game is thus tested without a line of
        // its own.
        foreach (var (kind, thing, damage) in Damages.Concat(ActivityKinds.All.Except(Damages.Select(static known => known.Kind)).Select(static other => (other, "", Damage.Deleted))))
        {
            var (number, asset) = NumbersOf(kind).SelectMany(number => NamedAssets.Of(_whole.Contents[number]!).Select(asset => (number, asset))) // Its kind is known.
                .First(named => $"{named.asset.Entry} {named.asset.Address}".Contains(thing, StringComparison.Ordinal));
            // The catalogs of the activity are asked before the main one. If none lists the
            // address, the asset is a plain file whose place follows from the address.
            var catalog = _whole.CatalogsOf(number).Append(_whole.MainCatalog).FirstOrDefault(catalog => _whole.FilesIn(catalog).ContainsKey(asset.Address));
            var file = catalog is null ? FinishedPack.PlaceOf(asset.Address) : _whole.FilesIn(catalog)[asset.Address];
            // Where a fault is named depends on what is wrong: spoilt contents at the file itself,
            // a missing file at the catalog that still lists it, and everything else at the entry
            // of the activity that asks for it.
            _expected.Add(damage switch
            {
                Damage.CutInHalf or Damage.Emptied => (file, _whole.FindAddress(file)),
                Damage.Deleted when catalog is not null => (catalog, asset.Address),
                _ => ($"activities/{number}.json", $"content.{asset.Entry}"),
            });
            Harm(damage == Damage.Unlisted ? catalog! : file, damage, asset.Address); // Only a catalog lists something.
        }
    }

    private void HarmWhatTheyShare()
    {
        foreach (var (list, name, address) in Unlisted)
        {
            // Here the fault is expected at the source file and the member that name the address,
            // not at the catalog that lost it.
            _expected.Add((list, name));
            Harm(CatalogOf(address), Damage.Unlisted, address);
        }

        foreach (var address in Emptied)
        {
            var file = _whole.FilesIn(CatalogOf(address))[address];
            _expected.Add((file, address));
            Harm(file, Damage.Emptied, address);
        }

        var catalog = CatalogOf(Reward);
        // Nothing asks for the reward by name, so the fault is expected at its unlisted file, with
        // an empty entry.
        _expected.Add((_whole.FilesIn(catalog)[Reward], ""));
        Harm(catalog, Damage.Unlisted, Reward);

        var guest = $"figure_{Guest}_atlas";
        // The name is searched with its quotes, so that a longer name containing it doesn't match.
        // The film is what should be blamed when the figure of its guest is gone.
        var film = _whole.Files.First(static file => file.Name.EndsWith(".film", StringComparison.Ordinal) && File.ReadAllText(file.Path).Contains($"\"{Guest}\"", StringComparison.Ordinal));
        _expected.Add((film.Name, guest));
        Harm(CatalogOf(guest), Damage.Unlisted, guest);
    }

    private void HarmValues()
    {
        foreach (var (kind, before, nonsense) in Values)
        {
            var file = $"activities/{NumbersOf(kind).First()}.json";
            _expected.Add((file, "content"));
            var text = File.ReadAllText(Keep(file));
            // The nonsense goes in front of each such value: an x of 12 becomes 100012, and a
            // duration of "2.5" becomes "long2.5". The backslashes in the pattern are needed
            // because the script of a book is JSON inside a string.
            File.WriteAllText(pack.PathOf(file), text.Replace(before, before + nonsense, StringComparison.Ordinal));
        }
    }

    /// <summary>
    /// Sorted, so that the same activity is chosen on each run.
    /// </summary>
    private IEnumerable<int> NumbersOf(string kind) => _whole.Activities.Where(activity => $"{activity.Value["type"]}" == kind).Select(static activity => activity.Key).Order();

    private string CatalogOf(string address) => _whole.AllCatalogs.First(catalog => _whole.FilesIn(catalog).ContainsKey(address));

    private string Keep(string file)
    {
        var path = pack.PathOf(file);
        // TryAdd keeps the first bytes. A catalog can be harmed several times, and a later call
        // must not replace the whole file with a damaged one.
        _before.TryAdd(path, File.ReadAllBytes(path));
        return path;
    }

    private void Harm(string file, Damage damage, string address)
    {
        var path = Keep(file);
        switch (damage)
        {
            case Damage.Deleted:
                File.Delete(path);
                break;
            case Damage.CutInHalf:
                // Cuts the saved bytes rather than the present ones: of 9 bytes 4 remain.
                File.WriteAllBytes(path, _before[path][..(_before[path].Length / 2)]);
                break;
            case Damage.Emptied:
                File.WriteAllText(path, "{}");
                break;
            default:
                // Reads the file as it is now, so addresses removed from the same catalog earlier
                // stay removed.
                var catalog = JObject.Parse(File.ReadAllText(path));
                ((JObject)catalog["assets"]!).Remove(address); // Each catalog has assets.
                File.WriteAllText(path, $"{catalog}");
                break;
        }
    }
}
