using Zerin.AudioServices.V1.Interfaces;

namespace Zerin.AudioServices.V1.Core;

/// <summary>A sound with one recording, as banks of version 1 have them.</summary>
/// <param name="AssetPath">The address of its recording.</param>
public sealed record SoundBankSound(string Name, string AssetPath, RuntimeSoundType SoundType);
