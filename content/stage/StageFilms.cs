using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Reading;

namespace ContentPack.Stage;

/// <summary>
/// Makes films for a game from a line or two: <c>game.Films.AddressOf("pip middle big | Pip: What is it?")</c>. They are played
/// by the friends themselves, so they cost nothing to make and next to nothing to keep.
/// </summary>
public sealed class StageFilms
{
    /// <summary>Instead of a ground: what lies behind the film shines through.</summary>
    public const string NoGround = "";

    private readonly FilmStock _stock;
    private readonly CatalogSheet _sheet;
    private readonly World _world;
    private readonly Func<string, string?> _findStranger;

    /// <param name="stock">Has what all films share.</param>
    /// <param name="sheet">The catalog of the game.</param>
    /// <param name="world">The film plays there.</param>
    /// <param name="findStranger">Finds a friend in a script whom the child hasn't met yet.</param>
    internal StageFilms(FilmStock stock, CatalogSheet sheet, World world, Func<string, string?> findStranger) =>
        (_stock, _sheet, _world, _findStranger) = (stock, sheet, world, findStranger);

    /// <summary>A film from its script, which content/README.md describes.</summary>
    /// <param name="script">Who comes and does what, and what is said.</param>
    /// <param name="ground">Where it plays, unless it is the game's world.</param>
    /// <param name="source">Where the script stands, for mistakes in it.</param>
    /// <returns>The address of a video.</returns>
    public string AddressOf(string script, string? ground = null, Place? source = null)
    {
        var file = Make(script, ground, source);
        var address = $"film_{Path.GetFileNameWithoutExtension(file).Replace('-', '_')}";
        if (!_sheet.Addresses.Contains(address))
        {
            _sheet.AddName(address, file);
        }

        return address;
    }

    /// <summary>For the kinds of activities that have no catalog: the place from which the film is fetched.</summary>
    public string PlaceOf(string script, string? ground = null, string? music = null) =>
        $"/{ActivityFile.Folder}/{Make(script, ground, null, music)}";

    private static string Name(string who) => who[..1].ToUpperInvariant() + who[1..];

    private string Make(string script, string? ground, Place? place, string? music = null)
    {
        var source = place?.ToString() ?? $"content/worlds/{_world.Id}.yaml";
        if (_findStranger(script) is { } stranger)
        {
            var film = $"the film with \"{script.Split('\n')[0].Trim()}\"";
            throw new SourceException(source, film, $"nobody has met {Name(stranger)} yet; a book has to tell of him first");
        }

        var staging = new Staging(_stock, script) { Source = source, Music = music };
        return _stock.Add(_world.Id, staging.Write(ground == NoGround ? null : ground ?? _world.Environment));
    }
}
