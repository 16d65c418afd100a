namespace Zerin.Engine;

/// <summary>A key, or the text that came from one.</summary>
public readonly record struct KeyStroke(Key? Key, string Text);
