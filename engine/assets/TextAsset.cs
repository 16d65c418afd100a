namespace Zerin.Engine;

/// <summary>A text or data file.</summary>
public sealed record TextAsset(string Name, string Text);
