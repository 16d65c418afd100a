/*
 * Turns one catalog entry into an object of the asked kind. Read takes one of three paths: a video
 * is only described from its entry, a sprite from a picture is built on a texture held through the
 * store, and everything else is read whole and decoded through Background. Failures end up in the
 * returned task, which AssetStore.Hold keeps for all holders.
 */
using System.Numerics;
using System.Text;

namespace Zerin.Engine;

/// <summary>Makes an asset from its file. The decoding happens beside the loop.</summary>
internal sealed class AssetReader(AssetStore store, Catalog catalog, string address, SharedAsset target)
{
    private readonly CatalogEntry _entry = catalog.Assets[address];

    /// <summary>
    /// Only a list of exactly two numbers counts; any other length gives null, like a missing
    /// pivot.
    /// </summary>
    private Vector2? Pivot => _entry.Pivot is [var x, var y] ? new(x, y) : null;

    private float PixelsPerUnit => _entry.PixelsPerUnit ?? 100;

    public async Task<object> Read(Type kind)
    {
        var place = AssetFile.Beside(catalog.Url, _entry.File);
        if (kind == typeof(VideoClip))
        {
            return new VideoClip(
                address, AssetFile.ForPlayers(place), _entry.Length ?? 0, _entry.Width ?? 0, _entry.Height ?? 0);
        }

        if (kind == typeof(Sprite) && !_entry.File.EndsWith(".svg", StringComparison.OrdinalIgnoreCase))
        {
            // Source is set before the wait, so that AssetStore.Forget can let go of the texture
            // even if its loading fails.
            target.Source = store.Hold(catalog, address, typeof(Texture));
            var sprite = Sprite.Create((Texture)await target.Source.Asset, null, Pivot, PixelsPerUnit);
            sprite.Name = address;
            return sprite;
        }

        // Chosen before the read, so an unsupported kind fails without touching the file.
        var decode = DecoderOf(kind);
        var bytes = await AssetFile.Read(place, CancellationToken.None);
        var asset = await Background.Run(Decode, CancellationToken.None) ??
                    throw new AssetException($"its file '{_entry.File}' is no {kind.Name}");
        switch (asset)
        {
            case Sprite drawing:
                drawing.Name = address;
                break;
            case AudioClip sound:
                sound.Name = address;
                break;
        }

        return asset;

        // Broken files bring some decoders to throw.
        object? Decode() => Guard.Get(() => decode(bytes), $"the decoding of '{_entry.File}'");
    }

    private Func<byte[], object?> DecoderOf(Type kind)
    {
        if (kind == typeof(Sprite))
        {
            return bytes => Sprite.FromSvg(TextOf(bytes), Pivot, PixelsPerUnit);
        }

        if (kind == typeof(Texture))
        {
            return static bytes => Texture.Decode(bytes);
        }

        if (kind == typeof(AudioClip))
        {
            // Read here and captured, so the decoder running in Background doesn't ask Game
            // itself.
            var isMute = Game.Current.Sounds.IsMute;
            return bytes => AudioClip.Decode(_entry.File, bytes, isMute);
        }

        if (kind == typeof(Font))
        {
            return bytes => Font.Read(address, bytes);
        }

        return kind == typeof(TextAsset)
            ? bytes => new TextAsset(address, TextOf(bytes))
            : throw new AssetException($"no file can be read as {kind.Name}");
    }

    private static string TextOf(byte[] bytes)
    {
        // The reader drops a byte order mark, which would otherwise stand in the text.
        using var reader = new StreamReader(new MemoryStream(bytes), Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
