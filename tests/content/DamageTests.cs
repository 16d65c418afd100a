using Kivo.Rules;
using Newtonsoft.Json.Linq;

namespace ContentPack.Tests;

[Collection(PackTests.Name)]
public sealed class DamageTests(MadePack pack)
{
    private enum Damage
    {
        Unlisted,
        Deleted,
        CutInHalf,
        Emptied,
    }

    /// <summary>Of each kind of game, something that it names or puts together itself.</summary>
    private static readonly (string Kind, string Thing, Damage Damage)[] Damages =
    [
        ("ANIMATION", "game.video", Damage.CutInHalf),
        ("ART", "environment.background", Damage.CutInHalf),
        ("BOOK", ".image", Damage.Deleted),
        ("LISTEN_FOR_MEANING", "prompt.audio", Damage.Unlisted),
        ("PBN", "pbn_affirmation_try_again", Damage.Unlisted),
        ("PUZZLE", "pieces[1].image_path", Damage.Deleted),
        ("PUZZLE_JIGSAW", "_cuts_2", Damage.Unlisted),
        ("QUIZ_SHOW", "environment_type", Damage.Unlisted),
        ("READ_FOR_MEANING", "prompt.audio", Damage.CutInHalf),
        ("READ_TO_ME", "game.video", Damage.Emptied),
        ("SEQUENCING_BITES", "sequencing_bites_pet_transforms", Damage.Unlisted),
        ("SONG", "game.audio_path", Damage.CutInHalf),
        ("SPEECH_PRODUCTION", "reactions.correct", Damage.Unlisted),
        ("SPEECH_REC", "words[0].image", Damage.Deleted),
        ("TRACING", "_data", Damage.Emptied),
        ("WORD_BUBBLES", "_bubble", Damage.Unlisted),
        ("WORD_TAPPER", "correct_word.audio", Damage.Deleted),
    ];

    /// <summary>Of what belongs to the games themselves: an effect, praise, music and a picture.</summary>
    private static readonly (string File, string Entry, string Address)[] Unlisted =
    [
        ("schemas/rules/OwnEffects.cs", "SecondStar", "sound_star_2"),
        ("schemas/rules/OwnMedia.cs", "WellDone", "voice_well_done"),
        ("schemas/rules/OwnMedia.cs", "ChaseMusic", "chase_music"),
        ("schemas/rules/OwnPictures.cs", "Microphone", "emoji_microphone"),
    ];

    /// <summary>Figures of games and of the pet park, whose texts are whole but say nothing.</summary>
    private static readonly string[] Emptied = ["figure_quizmaster_skeleton", "sequencing_bites_machine_skeleton", "zivozaz_cat_atlas"];

    /// <summary>Somebody who plays in films alone.</summary>
    private const string Guest = "farmer";

    [Fact]
    public void Damage_to_any_kind_of_game_is_named_with_its_file_and_entry()
    {
        Assert.Equal(ActivityKinds.All, Damages.Select(static damage => damage.Kind));
        var whole = pack.Read();
        var (before, expected) = (new Dictionary<string, byte[]>(), new List<(string File, string Entry)>());
        try
        {
            foreach (var (kind, thing, damage) in Damages)
            {
                var number = whole.Activities.Where(activity => $"{activity.Value["type"]}" == kind).Min(static activity => activity.Key);
                var asset = NamedAssets.Of(whole.Contents[number]!).First(asset => $"{asset.Entry} {asset.Address}".Contains(thing, StringComparison.Ordinal)); // Its kind is known.
                var catalog = whole.CatalogsOf(number).Append(whole.MainCatalog).FirstOrDefault(catalog => whole.FilesIn(catalog).ContainsKey(asset.Address));
                var file = catalog is null ? Rules.FinishedPack.PlaceOf(asset.Address) : whole.FilesIn(catalog)[asset.Address];
                var inContent = ($"activities/{number}.json", $"content.{asset.Entry}");
                expected.Add(damage switch
                {
                    Damage.CutInHalf or Damage.Emptied => (file, whole.FindAddress(file)),
                    Damage.Deleted when catalog is not null => (catalog, asset.Address),
                    _ => inContent,
                });
                Harm(damage == Damage.Unlisted ? catalog! : file, damage, asset.Address); // Only a catalog lists something.
            }

            foreach (var (list, name, address) in Unlisted)
            {
                expected.Add((list, name));
                Harm(whole.AllCatalogs.Single(catalog => whole.FilesIn(catalog).ContainsKey(address)), Damage.Unlisted, address);
            }

            foreach (var address in Emptied)
            {
                var file = whole.AllCatalogs.Select(whole.FilesIn).First(files => files.ContainsKey(address))[address];
                expected.Add((file, address));
                Harm(file, Damage.Emptied, address);
            }

            expected.Add((whole.Files.First(static file => file.Name.EndsWith(".film", StringComparison.Ordinal) && File.ReadAllText(file.Path).Contains($"\"{Guest}\"", StringComparison.Ordinal)).Name, $"figure_{Guest}_atlas"));
            Harm("shipped/catalog.json", Damage.Unlisted, $"figure_{Guest}_atlas");

            var faults = pack.Read().FindFaults().Select(static fault => (fault.File, fault.Entry)).ToHashSet();
            Assert.Empty(expected.Except(faults));
        }
        finally
        {
            foreach (var (path, bytes) in before)
            {
                File.WriteAllBytes(path, bytes);
            }
        }

        void Harm(string file, Damage damage, string address)
        {
            var path = pack.PathOf(file);
            before.TryAdd(path, File.ReadAllBytes(path));
            switch (damage)
            {
                case Damage.Deleted:
                    File.Delete(path);
                    break;
                case Damage.CutInHalf:
                    File.WriteAllBytes(path, before[path][..(before[path].Length / 2)]);
                    break;
                case Damage.Emptied:
                    File.WriteAllText(path, "{}");
                    break;
                default:
                    var catalog = JObject.Parse(File.ReadAllText(path));
                    ((JObject)catalog["assets"]!).Remove(address); // Each catalog has assets.
                    File.WriteAllText(path, $"{catalog}");
                    break;
            }
        }
    }
}
