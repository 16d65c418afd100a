namespace ContentPack.Games.Colouring;

/// <summary>A thing of the picture and the colour that it gets.</summary>
/// <param name="Called">What the child hears where the word alone would not tell: "ears", or "big door" beside a house with a door of its own.</param>
public sealed record PaintedThing(Word Thing, Word Colour, string Called = "");
