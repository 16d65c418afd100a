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
            foreach (var (actor, text) in actors.Zip(root.Items("actors")))
            {
                actor.On = FindWearer(text, actors);
            }

            var heard = await sounds;
            var film = new Film
            {
                Seconds = root.Number("seconds"),
                Ground = await ground,
                Room = root.Number("room"),
                Actors = actors,
                Sounds = heard,
                Beats = [.. root.Items("beats").Select(static beat => beat.GetSingle())],
                Sung = [.. root.Items("sung").Select(static word => word.GetSingle())],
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
        var figure = actor.Text("figure") is not { } name ? null
            : actor.Text("pictures") is { } atlas ? await SkeletonShelf.Load(name, System.Text.Encoding.UTF8.GetString(await Fetch(atlas, ct)))
            : await SkeletonShelf.Load(name);
        var looks = new List<(float At, Sprite Picture)>();
        foreach (var (at, file) in actor.Items("looks").Select(static look => (look[0].GetSingle(), look[1].GetString() ?? "")).Prepend((0, actor.Text("picture") ?? "")))
        {
            if (file.Length > 0)
            {
                var svg = System.Text.Encoding.UTF8.GetString(await Fetch(file, ct));
                looks.Add((at, await Background.Run(() => Sprite.FromSvg(svg, Feet), ct) ?? throw new AssetException($"'{file}' is no drawing")));
            }
        }

        return new(figure)
        {
            Name = actor.Text("name") ?? "",
            Looks = looks,
            IsLand = actor.TryGetProperty("land", out _),
            TurnsAt = actor.Number("turnsAt"),
            StepsAhead = actor.Number("ahead"),
            Without = actor.Text("without")?.Split(' ') ?? [],
            WithoutFrom = actor.Number("withoutFrom"),
            Tint = actor.Text("colour") is { } colour ? Colour.Hex(colour) : Colour.White,
            Clips = [.. actor.Items("clips").Select(static clip => (clip[0].GetSingle(), clip[1].GetString() ?? "", clip.GetArrayLength() > 2))],
            Moves = actor.Keys("move", 2, JsonReading.PairOf, Vector2.Lerp),
            Scales = actor.Keys("scale", 2, JsonReading.PairOf, Vector2.Lerp),
            Turns = actor.Keys("turn", 1, static key => key[1].GetSingle(), float.Lerp),
            Fades = actor.Keys("fade", 1, static key => key[1].GetSingle(), float.Lerp),
            Spoken = [.. actor.Items("spoken").Select(static span => (span[0].GetSingle(), span[1].GetSingle()))],
            Ground = actor.TryGetProperty("ground", out var ground) ? ground.GetSingle() : null,
            ShadowWidth = actor.Number("shadow", 180),
        };
    }

    private static (FilmActor Figure, string Bone)? FindWearer(JsonElement text, IReadOnlyList<FilmActor> actors)
    {
        if (text.Items("on").Select(static part => part.GetString() ?? "").ToArray() is not [var name, var bone])
        {
            return null;
        }

        var wearer = actors.FirstOrDefault(actor => actor.Figure is not null && actor.Name == name);
        return wearer?.Figure?.Bones.Any(known => known.Name == bone) == true
            ? (wearer, bone)
            : throw new FormatException($"nobody called '{name}' has a '{bone}'");
    }

    /// <summary>Words light up as the recording tells that begins with the text.</summary>
    private static Caption ReadCaption(JsonElement caption, IEnumerable<FilmSound> sounds)
    {
        var from = caption.Number("from");
        var voice = sounds.FirstOrDefault(sound => sound.Clip.Words.Count > 0 && Math.Abs(sound.At - from) < 0.01);
        return new(from, caption.Number("to"), caption.Text("text") ?? "", [.. voice?.Clip.Words.Select(word => (double)from + word.Second) ?? []]);
    }
}
