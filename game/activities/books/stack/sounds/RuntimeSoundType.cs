namespace Zerin.AudioServices.V1.Interfaces;

/// <summary>The older form of <see cref="AudioOverlapType"/>.</summary>
public enum RuntimeSoundType
{
    Cached = 0,
    OneShot = 1,
}
