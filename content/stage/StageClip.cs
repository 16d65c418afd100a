namespace ContentPack.Stage;

/// <summary>Something that a friend can do.</summary>
internal sealed record StageClip(string Name, double Seconds, bool Loops);
