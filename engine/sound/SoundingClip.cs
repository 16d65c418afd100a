namespace Zerin.Engine;

/// <summary>A sound that plays now: its clip, its group, the game time of its start and its loudness as a factor.</summary>
public readonly record struct SoundingClip(string Clip, string Group, double StartedAt, float Gain);
