namespace Zerin.Engine;

/// <summary>A place in the drawing order that shows one picture at a time on its bone.</summary>
internal sealed record SkeletonSlot(string Name, int Bone, string? Picture, Colour Colour);
