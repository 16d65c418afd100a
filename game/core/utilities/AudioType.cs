/*
 * Sound formats as told by a file's extension; Unknown is the default value.
 */
namespace App.Core.Utilities;

public enum AudioType
{
    Unknown,
    OggVorbis,
    Wav,
    Mpeg,
}
