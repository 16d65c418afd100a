namespace App.UI.Landscape;

/// <summary>A picture that says where we are: a temple, a camel, a fish.</summary>
/// <param name="Picture">Name of an emoji, or of an own drawing.</param>
/// <param name="Size">In pixels.</param>
/// <param name="Height">How high it floats above the ground, in pixels; 0 for what stands, and less for what lies in the water.</param>
/// <param name="LooksLeft">Drawn the other way round.</param>
/// <param name="IsOwn">One of our own drawings, not an emoji.</param>
public readonly record struct Ornament(string Picture, float Size, float Height = 0, bool LooksLeft = false, bool IsOwn = false)
{
    private const float SmallSize = 115;

    /// <summary>A shell, a flower, a ball: so small that it lies on the ground.</summary>
    public bool IsLying => Height <= 0 && Size < SmallSize;

    public string Address => IsOwn ? $"art_{Picture.Replace('-', '_')}" : $"emoji_{Picture}";
}
