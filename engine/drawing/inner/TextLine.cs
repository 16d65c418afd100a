namespace Zerin.Engine;

/// <summary>Letters of a text that stand in one line, without the spaces at its end.</summary>
internal readonly record struct TextLine(int Start, int End, float Width);
