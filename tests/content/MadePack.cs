using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Rules;

namespace ContentPack.Tests;

/// <summary>
/// The real pack, made once for all tests, which may change its files for a moment. What build/content has already isn't made
/// again.
/// </summary>
public sealed class MadePack : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("pack");

    public MadePack()
    {
        var sources = Sources.Find();
        sources.Packages.Prepare(_ => { });
        CopyWhatIsThere(_folder.FullName);
        Course = Course.Read(sources);
        new Workshop(_folder.FullName, _ => { }).Make(Pack.From(Course));
    }

    public Course Course { get; }

    public string PathOf(string file) => Path.Combine(_folder.FullName, file);

    public FinishedPack Read() => new(_folder.FullName);

    public void Dispose() => _folder.Delete(recursive: true);

    internal static void CopyWhatIsThere(string folder)
    {
        var pack = Path.Combine(Sources.Find().Folder, "..", "build", "content");

        // The list of recipes comes first: it must not promise more than the files that are copied after it.
        foreach (var file in Directory.Exists(pack) ? Directory.GetFiles(pack, "*", SearchOption.AllDirectories).OrderByDescending(static file => Path.GetFileName(file)[0] == '.') : Enumerable.Empty<string>())
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(pack, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!); // It lies in the pack.
            File.Copy(file, copy);
        }
    }
}
