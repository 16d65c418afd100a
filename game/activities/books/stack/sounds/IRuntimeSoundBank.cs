namespace Zerin.AudioServices.V1.Interfaces;

/// <summary>A bank whose recordings are there.</summary>
public interface IRuntimeSoundBank : IDisposable
{
    /// <summary>The same one each time, unless its way to overlap asks for others. Null for a name that the bank doesn't know.</summary>
    ISound? GetSound(string name);

    bool HasSound(string name);

    ISoundConfig[] GetAllConfigs();
}
