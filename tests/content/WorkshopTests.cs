using ContentPack.Building;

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

        File.Delete(Path.Combine(_folder.FullName, "b"));
        Assert.Equal(1, _workshop.Make([Product.Text("b", "1")]));
        Assert.False(File.Exists(Path.Combine(_folder.FullName, "words/a")));
    }

    [Fact]
    public void A_mistake_stops_the_work_and_the_next_run_takes_it_up_again()
    {
        var broken = new Product("b", "1", () => throw new SourceException("scenes/farm.svg", "emoji \"cov\"", "there is no such drawing"));
        var mistake = Assert.Throws<SourceException>(() => _workshop.Make([Product.Text("a", "1"), broken]));
        Assert.Equal("scenes/farm.svg, emoji \"cov\": there is no such drawing", mistake.Message);

        _workshop.Make([Product.Text("a", "1"), Product.Text("b", "1")]);
        Assert.Equal(("1", "1"), (Read("a"), Read("b")));
    }

    [Fact]
    public void What_a_run_leaves_behind_that_was_stopped_is_made_again_or_goes()
    {
        var (recipes, kept) = (Path.Combine(_folder.FullName, ".recipes"), Path.Combine(_folder.FullName, "kept"));
        Product[] products = [new Product("a", "1", Stop), Product.Text("b", "1")];
        _workshop.Make(products);
        File.Move(kept, recipes, overwrite: true); // The files were written, and nobody has said so.

        Assert.Equal(1, _workshop.Make([Product.Text("b", "1")]));
        Assert.False(File.Exists(Path.Combine(_folder.FullName, "a")));

        byte[] Stop()
        {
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
                most = Math.Max(most, ++begun);
            }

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
