namespace Zerin.Engine.Tests;

public sealed class StorageTests : IDisposable
{
    private readonly string _path = Directory.CreateTempSubdirectory("storage").FullName;

    private Devices OnDisk => new() { Folders = Folders.OnDisk(_path, Path.Combine(_path, "player"), _path) };

    public void Dispose() => Directory.Delete(_path, recursive: true);

    [Fact]
    public void Preferences_survive_a_crash_and_a_line_cut_short()
    {
        using (new Game(OnDisk))
        {
            Preferences.SetFloat("volume", 0.1f);
            Preferences.SetString("name", "Mia = \"ü\"\n");
            Preferences.SetInt("stars", 7);
            Preferences.SetInt("gone", 1);
            Preferences.Delete("gone");
        }

        File.AppendAllText(Path.Combine(_path, "player", "preferences.jsonl"), "\n{\"stars\":");
        using (new Game(OnDisk))
        {
            Preferences.SetInt("new", 0);
        }

        using (new Game(OnDisk))
        {
            Assert.Equal(0.1f, Preferences.GetFloat("volume"));
            Assert.Equal("Mia = \"ü\"\n", Preferences.GetString("name"));
            Assert.Equal(7, Preferences.GetInt("stars"));
            Assert.True(Preferences.HasKey("new"));
            Assert.False(Preferences.HasKey("gone"));
            Assert.Equal(3, Preferences.GetInt("name", 3));
        }
    }

    [Fact]
    public void A_secret_can_be_empty_and_is_readable_by_its_owner_only()
    {
        using (new Game(OnDisk))
        {
            Assert.True(Secrets.Set("token", ""));
        }

        using (new Game(OnDisk))
        {
            Assert.Equal("", Secrets.Get("token"));
            Assert.Null(Secrets.Get("other"));
        }

        if (!OperatingSystem.IsWindows())
        {
            var mode = File.GetUnixFileMode(Path.Combine(_path, "player", "secrets"));
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, mode);
        }
    }

    [Fact]
    public void A_secret_that_cannot_be_stored_is_kept_for_this_run()
    {
        File.WriteAllText(Path.Combine(_path, "player"), "a file in the place of the folder");
        using var game = new Game(OnDisk);
        Assert.False(Secrets.Set("token", "abc"));
        Assert.Equal("abc", Secrets.Get("token"));
    }

    [Fact]
    public void Preferences_that_cannot_be_read_or_written_last_for_this_run()
    {
        var file = Path.Combine(_path, "player", "preferences.jsonl");
        using (new Game(OnDisk))
        {
            Preferences.SetInt("stars", 1);
            Preferences.SetInt("volume", 5);
        }

        File.Move(file, file + ".aside");
        Directory.CreateDirectory(file); // In the place of the file.
        using var game = new Game(OnDisk);
        Assert.Equal(3, Preferences.GetInt("stars", 3));
        Preferences.SetInt("stars", 7);
        Assert.Equal(7, Preferences.GetInt("stars"));

        // It was only in the way for a while.
        Directory.Delete(file);
        File.Move(file + ".aside", file);
        Assert.Equal((7, 5), (Preferences.GetInt("stars"), Preferences.GetInt("volume")));
    }

    [Fact]
    public void What_the_disk_refuses_is_written_as_soon_as_it_can_be()
    {
        var folder = Path.Combine(_path, "player");
        File.WriteAllText(folder, "a file in the place of the folder");
        using (new Game(OnDisk))
        {
            _ = SafeFiles.Current.Set("wins/1", "old");
            _ = SafeFiles.Current.Set("wins/1", "new");
            _ = SafeFiles.Current.Set("wins/2", null);
            File.Delete(folder);
        }

        Assert.Equal("new", File.ReadAllText(Path.Combine(folder, "wins", "1")));
    }

    [Theory]
    [InlineData("../other")]
    [InlineData("a/../../other")]
    [InlineData("/etc/other")]
    [InlineData("C:\\other")]
    [InlineData("..\\other")]
    public void Names_that_lead_out_of_a_folder_are_refused(string name)
    {
        Assert.Throws<ArgumentException>(() => new DiskFolder(_path).Write(name, [1]));
        Assert.Throws<ArgumentException>(() => new MemoryFolder().Read(name));
    }

    [Fact]
    public void Both_kinds_of_folder_keep_files_alike()
    {
        foreach (Folder folder in new Folder[] { new DiskFolder(_path), new MemoryFolder() })
        {
            folder.WriteText("a/one.txt", "1");
            folder.AppendText("a/one.txt", "2");
            folder.WriteText("two.txt", "old");
            folder.Move("a/one.txt", "two.txt");
            folder.WriteText("b/three.txt", "");
            folder.Delete("missing");
            Assert.Equal("12", folder.ReadText("two.txt"));
            Assert.Null(folder.Read("a/one.txt"));
            Assert.Equal(["b/three.txt", "two.txt"], folder.List());
            Assert.Equal(["b/three.txt"], folder.List("b"));
        }
    }
}
