using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Rules;

namespace ContentPack.Tests;

/// <summary>The real pack, made once for all tests. Only its films are nothing but a beginning.</summary>
public sealed class MadePack : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("pack");

    public MadePack()
    {
        var sources = Sources.Find();
        sources.Packages.Prepare(_ => { });
        Course = Course.Read(sources);
        new Workshop(_folder.FullName, _ => { })
            .Make([.. Pack.From(Course).Select(product => product.Ingredients is not null ? product with { Make = static () => [0, 0, 0, 24, .. "ftypisom0000"u8] } : product)]);
    }

    public Course Course { get; }

    public string PathOf(string file) => Path.Combine(_folder.FullName, file);

    public FinishedPack Read() => new(_folder.FullName);

    public void Dispose() => _folder.Delete(recursive: true);
}
