/*
 * Runs a Workshop in a temporary folder and checks which products it makes again, what it deletes
 * and how it goes on after a run that broke off. A test calls Make once or several times on the
 * same folder, so what one call leaves there decides what the next one does. Make returns how many
 * products it made. The folder is created anew for each test and deleted with all its files
 * afterwards.
 */
using System.Text;
using ContentPack.Building;
using ContentPack.Speech;

namespace ContentPack.Tests;

public sealed class WorkshopTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("workshop");
    private readonly Workshop _workshop;

    public WorkshopTests() => _workshop = new Workshop(_folder.FullName, _ => { });

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void Only_what_changed_is_made_again_and_what_is_gone_goes()
    {
        Assert.Equal(2, _workshop.Make([Product.Text("words/a", "1"), Product.Text("b", "1")]));
        Assert.Equal(0, _workshop.Make([Product.Text("words/a", "1"), Product.Text("b", "1")]));
        Assert.Equal(1, _workshop.Make([Product.Text("words/a", "2"), Product.Text("b", "1")]));
        Assert.Equal("2", Read("words/a"));

        // The recipe of "b" is unchanged, but its file is missing, so it counts as one to make.
        // "words/a" is no longer asked for, so its file has to go in the same call.
        File.Delete(Path.Combine(_folder.FullName, "b"));
        Assert.Equal(1, _workshop.Make([Product.Text("b", "1")]));
        Assert.False(File.Exists(Path.Combine(_folder.FullName, "words/a")));
    }

    /// <summary>Some disks count time in steps of two seconds, and a link stays as it is when its file changes.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Two_versions_of_a_recording_from_one_moment_are_told_apart(bool isLinked)
    {
        var voices = Path.Combine(_folder.FullName, "voices");
        var recording = Path.Combine(Directory.CreateDirectory(Path.Combine(voices, "narrator")).FullName, "word.ogg");
        var file = isLinked ? Path.Combine(_folder.FullName, "elsewhere.ogg") : recording;
        if (isLinked)
        {
            File.WriteAllBytes(file, []);
            File.CreateSymbolicLink(recording, file);
            File.SetLastWriteTimeUtc(recording, DateTime.UtcNow.AddDays(-1)); // Of the link alone.
        }

        var sun = File.ReadAllBytes(Sources.Find().PathOf("voices/narrator/sun.ogg"));
        var moment = DateTime.UtcNow;
        foreach (var word in new[] { "sun", "fun", "run" })
        {
            // Latin-1 turns each byte into one character and back, so the sound data survives the
            // replacement. The three words are equally long, so the versions have the same size as
            // well as the same time, and only their content differs.
            var version = Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(sun).Replace("title=sun", $"title={word}", StringComparison.Ordinal));
            File.WriteAllBytes(file, version);
            File.SetLastWriteTimeUtc(file, moment);
            Assert.NotNull(new Recordings(voices).Find("narrator", word));
            _workshop.Make([Product.Copy("copy.ogg", recording)]);
            Assert.Equal(version, File.ReadAllBytes(Path.Combine(_folder.FullName, "copy.ogg")));
        }
    }

    [Fact]
    public void A_mistake_stops_the_work_and_the_next_run_takes_it_up_again()
    {
        var broken = new Product("b", "1", () => throw new SourceException("scenes/farm.svg", "emoji \"cov\"", "there is no such drawing"));
        var mistake = Assert.Throws<SourceException>(() => _workshop.Make([Product.Text("a", "1"), broken]));
        Assert.Equal("scenes/farm.svg, emoji \"cov\": there is no such drawing", mistake.Message);

        // The failed run must not have noted "b" as made, or this run would leave it out and Read
        // would find no file.
        _workshop.Make([Product.Text("a", "1"), Product.Text("b", "1")]);
        Assert.Equal(("1", "1"), (Read("a"), Read("b")));
    }

    [Fact]
    public void What_a_run_leaves_behind_that_was_stopped_is_made_again_or_goes()
    {
        var (recipes, kept) = (Path.Combine(_folder.FullName, ".recipes"), Path.Combine(_folder.FullName, "kept"));
        Product[] products = [new Product("a", "1", Stop), Product.Text("b", "1")];
        _workshop.Make(products);
        // Puts back the recipes as they stood in the middle of the run, while both finished files
        // stay on disk.
        File.Move(kept, recipes, overwrite: true); // The files were written, and nobody has said so.

        // "b" is made again although its file is there, since its making was never confirmed. "a"
        // is not asked for and must still be known well enough to be deleted.
        Assert.Equal(1, _workshop.Make([Product.Text("b", "1")]));
        Assert.False(File.Exists(Path.Combine(_folder.FullName, "a")));

        byte[] Stop()
        {
            // Needs the recipes file to exist before the first product is made, and would throw if
            // it ran twice, as the copy does not overwrite.
            File.Copy(recipes, kept);
            return [1];
        }
    }

    [Fact]
    public void However_slow_a_computer_is_no_more_files_are_begun_at_once()
    {
        var (begun, most) = (0, 0);
        var count = new Lock();
        _workshop.Make([.. Enumerable.Range(0, 100).Select(number => new Product($"{number}", "1", MakeSlowly))]);
        Assert.InRange(most, 1, Workshop.MostAtOnce);

        byte[] MakeSlowly()
        {
            lock (count)
            {
                // Counts up and compares under one lock, so the highest number of products in work
                // at the same time is not missed.
                most = Math.Max(most, ++begun);
            }

            // Keeps each product in work long enough for others to overlap with it.
            Thread.Sleep(10);
            lock (count)
            {
                begun--;
            }

            return [1];
        }
    }

    [Fact]
    public void Two_activities_with_one_number_are_told_apart_before_one_overwrites_the_other()
    {
        var mistake = Assert.Throws<SourceException>(() => _workshop.Make([Product.Text("activities/3100.json", "song"), Product.Text("activities/3100.json", "book")]));
        Assert.StartsWith("activities/3100.json: ", mistake.Message, StringComparison.Ordinal);
    }

    private string Read(string file) => File.ReadAllText(Path.Combine(_folder.FullName, file));
}
