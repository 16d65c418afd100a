namespace Zerin.Engine;

/// <summary>
/// The picture of one letter, or of several together. Its place counts from the beginning of that letter, in shares of
/// the font size, y down.
/// </summary>
internal readonly record struct Glyph(Typeface Typeface, ushort Id, int Letter, float X, float Y);
