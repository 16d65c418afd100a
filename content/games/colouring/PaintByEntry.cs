namespace ContentPack.Games.Colouring;

/// <summary>What a world's file says about painting by colour, a line for each thing: crab | red.</summary>
public sealed record PaintByEntry(IReadOnlyList<PaintedThing> Areas);
