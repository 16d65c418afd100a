namespace App.Utilities;

public enum AudioType
{
    Unknown,
    OggVorbis,
    Wav,
    Mpeg,
}
