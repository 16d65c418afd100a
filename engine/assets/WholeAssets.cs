namespace Zerin.Engine;

/// <summary>
/// Looks whether assets can be had to their last byte, films with everything that they name. Remembers what it has read, as many
/// name the same.
/// </summary>
public sealed class WholeAssets
{
    private readonly Dictionary<string, Task<string?>> _read = [];

    /// <summary>Null when it is whole; otherwise what is wrong with it.</summary>
    /// <param name="address">Of a catalog, or the place of a file.</param>
    public Task<string?> FindDamage(string address) => FindAt(Game.Current.Single<AssetStore>().PlaceOf(address) ?? address);

    private Task<string?> FindAt(string place) => _read.TryGetValue(place, out var known) ? known : _read[place] = Read(place);

    private async Task<string?> Read(string place)
    {
        try
        {
            var bytes = await AssetFile.Read(place, CancellationToken.None);
            var name = place.Split('?')[0];
            if (await Background.Run(() => WholeFile.FindDamage(name, bytes), CancellationToken.None) is { } damage)
            {
                return damage;
            }

            foreach (var (part, at) in FilmSource.IsFilm(place) ? PartsOf(place, bytes) : [])
            {
                if (await FindAt(at) is { } missing)
                {
                    return $"of '{part}' {missing}";
                }
            }

            return null;
        }
        catch (AssetException e)
        {
            return e.Message;
        }
    }

    private static IEnumerable<(string Name, string Place)> PartsOf(string film, byte[] text) =>
    [
        .. WholeFile.FilesOf(text).Select(file => (file, AssetFile.Beside(film, file))),
        .. WholeFile.FiguresOf(text).Select(static figure => (figure, Game.Current.Single<AssetStore>().PlaceOf(figure) ?? figure)),
    ];
}
