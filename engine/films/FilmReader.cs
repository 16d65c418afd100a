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
            var heard = await sounds;
            var film = new Film
            {
                Seconds = root.Number("seconds"),
                Ground = await ground,
                Actors = actors,
                Sounds = heard,
                Captions = [.. root.Items("captions").Select(caption => ReadCaption(caption, heard))],
                Views = root.Keys("views", 3, static key => new Vector3(key[1].GetSingle(), key[2].GetSingle(), key[3].GetSingle()), Vector3.Lerp),
            };

            // The first sounds must not come late; the others are unpacked while it plays.
            foreach (var sound in film.Sounds.OrderBy(static sound => sound.At))
            {
                sound.Clip.Prepare();
            }

            await Background.Until(() => film.Sounds.All(static sound => sound.At > 1 || sound.IsReadyToBegin), ct);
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
            Without = actor.Text("without"),
            Tint = actor.Text("colour") is { } colour ? Colour.Hex(colour) : Colour.White,
            Clips = [.. actor.Items("clips").Select(static clip => (clip[0].GetSingle(), clip[1].GetString() ?? "", clip.GetArrayLength() > 2))],
            Moves = actor.Keys("move", 2, JsonReading.PairOf, Vector2.Lerp),
            Scales = actor.Keys("scale", 2, JsonReading.PairOf, Vector2.Lerp),
            Turns = actor.Keys("turn", 1, static key => key[1].GetSingle(), float.Lerp),
            Spoken = [.. actor.Items("spoken").Select(static span => (span[0].GetSingle(), span[1].GetSingle()))],
            Ground = actor.TryGetProperty("ground", out var ground) ? ground.GetSingle() : null,
            ShadowWidth = actor.Number("shadow", 180),
        };
    }

    /// <summary>Words light up as the recording tells that begins with the text.</summary>
    private static Caption ReadCaption(JsonElement caption, IEnumerable<FilmSound> sounds)
    {
        var from = caption.Number("from");
        var voice = sounds.FirstOrDefault(sound => sound.Clip.Words.Count > 0 && Math.Abs(sound.At - from) < 0.01);
        return new(from, caption.Number("to"), caption.Text("text") ?? "", [.. voice?.Clip.Words.Select(word => (double)from + word.Second) ?? []]);
    }
}
