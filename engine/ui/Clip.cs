namespace Zerin.Engine;

/// <summary>Cuts off everything below its node at the node's box, with round corners if wanted.</summary>
public sealed class Clip : Component
{
    public float Radius { get; set => Picture.Set(ref field, value); }
}
