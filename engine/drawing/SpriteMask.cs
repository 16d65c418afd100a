namespace Zerin.Engine;

/// <summary>Lets renderers of the same sorting group be seen only inside, or only outside, the shape of a sprite.</summary>
public sealed class SpriteMask : Component
{
    private Rest _rest;

    public Sprite? Sprite { get; set => Picture.Set(ref field, value); }

    internal ref Rest Rest => ref _rest;
}
