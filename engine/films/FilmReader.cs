using System.Numerics;
using System.Text.Json;

namespace Zerin.Engine;

/// <summary>Reads the text of a film and gathers what it names: figures by their name, files that lie beside it, sounds of the catalogs.</summary>
internal sealed class FilmReader(string place)
{
    private static readonly Vector2 Feet = new(0.5f, 0);


    /// <exception cref="AssetException">Something that it needs is missing or broken.</exception>
    public async Task<Film> Read(CancellationToken ct)
    {
        try
        {
            using var json = JsonDocument.Parse(await AssetFile.Read(place, ct));
            var root = json.RootElement;
            var (ground, sounds) = (ReadGround(root, ct), Task.WhenAll(root.Items("sounds").Select(sound => ReadSound(sound, ct))));
            var actors = await Task.WhenAll(root.Items("actors").Select(actor => ReadActor(actor, ct)));
            var film = new Film
            {
                Seconds = root.Number("seconds"),
                Ground = await ground,
                Actors = actors,
                Sounds = await sounds,
                Captions = [.. root.Items("captions").Select(ReadCaption)],
                Views = root.Keys("views", 3, static key => new Vector3(key[1].GetSingle(), key[2].GetSingle(), key[3].GetSingle()), Vector3.Lerp),
            };

            // From now on all of it can be played from any place.
            await Loop.Until(() => film.Sounds.All(static sound => sound.Clip.ReadyFrames == sound.Clip.FrameCount), ct);
            return film;
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException or IndexOutOfRangeException or KeyNotFoundException)
        {
            throw new AssetException($"its text can't be read ({e.Message})");
        }
    }

    private async Task<byte[]> Fetch(string file, CancellationToken ct) => await AssetFile.Read(AssetFile.Beside(place, file), ct);

    private async Task<Texture?> ReadGround(JsonElement root, CancellationToken ct)
    {
        if (root.Text("ground") is not { } file)
        {
            return null;
        }

        var bytes = await Fetch(file, ct);
        return await Background.Run(() => Texture.Decode(bytes), ct);
    }

    private async Task<FilmSound> ReadSound(JsonElement sound, CancellationToken ct)
    {
        var (at, volume, speaker) = (sound.Number("at"), sound.Number("volume", 1), sound.Text("speaker"));
        var file = sound.Text("file") ?? throw new FormatException("a sound has no file");
        var bytes = await Fetch(file, ct);
        var clip = await Background.Run(() => AudioClip.Decode(file, bytes), ct) ?? throw new AssetException($"'{file}' is no sound");
        return new(clip, at, volume, speaker);
    }

    private async Task<FilmActor> ReadActor(JsonElement actor, CancellationToken ct)
    {
        var figure = actor.Text("figure") is { } name ? await SkeletonShelf.Load(name) : null;
        Sprite? picture = null;
        if (actor.Text("picture") is { } file)
        {
            var svg = System.Text.Encoding.UTF8.GetString(await Fetch(file, ct));
            picture = await Background.Run(() => Sprite.FromSvg(svg, Feet), ct);
        }

        return new(figure)
        {
            Name = actor.Text("name") ?? "",
            Picture = picture,
            Clips = [.. actor.Items("clips").Select(static clip => (clip[0].GetSingle(), clip[1].GetString() ?? "", clip.GetArrayLength() > 2))],
            Moves = actor.Keys("move", 2, JsonReading.PairOf, Vector2.Lerp),
            Scales = actor.Keys("scale", 2, JsonReading.PairOf, Vector2.Lerp),
            Turns = actor.Keys("turn", 1, static key => key[1].GetSingle(), float.Lerp),
            Ground = actor.TryGetProperty("ground", out var ground) ? ground.GetSingle() : null,
            ShadowWidth = actor.Number("shadow", 180),
        };
    }

    private static Caption ReadCaption(JsonElement caption) => new(
        caption.Number("from"), caption.Number("to"), caption.Text("text") ?? "", [.. caption.Items("words").Select(static word => word.GetDouble())]);
}
