/*
 * Tells a sound's format from its extension alone, without opening the file.
 */
using App.Core.Utilities;

namespace App.Utilities;

public static class AudioUtilities
{
    public static AudioType GetAudioTypeFromPath(string path)
    {
        var parts = path.Split('.');
        // The last part decides, so "a.b.mp3" gives Mpeg; a path without a dot gives Unknown.
        return parts.Length > 1 ? GetAudioTypeFromExtension(parts[^1]) : AudioType.Unknown;
    }

    /// <summary>
    /// Takes the extension without its dot, in any case.
    /// </summary>
    public static AudioType GetAudioTypeFromExtension(string extension) => extension.ToUpperInvariant() switch
    {
        "OGG" => AudioType.OggVorbis,
        "WAV" => AudioType.Wav,
        "MP3" => AudioType.Mpeg,
        _ => AudioType.Unknown,
    };
}
