namespace ContentPack.Games.Colouring;

/// <summary>A thing of the picture and the colour that it gets.</summary>
public sealed record PaintedThing(Word Thing, Word Colour);
