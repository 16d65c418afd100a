namespace Zerin.Engine;

/// <summary>Makes everything below its node count as one picture in the order of drawing.</summary>
public sealed class SortingGroup : Component
{
    public string SortingLayer { get; set => Picture.Set(ref field, value); } = SortingLayers.Default;
    public int Order { get; set => Picture.Set(ref field, value); }

    internal PictureList Pictures { get; } = new();
}
