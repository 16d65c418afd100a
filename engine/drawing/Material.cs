namespace Zerin.Engine;

/// <summary>Effects on a picture, by the names that the game uses: "_GrayscaleAmount", "_Color" and so on.</summary>
public sealed class Material
{
    private readonly Dictionary<string, float> _floats = [];
    private readonly Dictionary<string, Colour> _colours = [];
    private readonly Dictionary<string, Texture?> _textures = [];

    public float GetFloat(string name) => _floats.GetValueOrDefault(name);

    public void SetFloat(string name, float value)
    {
        _floats[name] = value;
        Picture.Changed();
    }

    public Colour GetColour(string name) => _colours.GetValueOrDefault(name, Colour.White);

    /// <summary>"_Color" is a second tint, multiplied with the renderer's own.</summary>
    public void SetColour(string name, Colour value)
    {
        _colours[name] = value;
        Picture.Changed();
    }

    public Texture? GetTexture(string name) => _textures.GetValueOrDefault(name);

    public void SetTexture(string name, Texture? value)
    {
        _textures[name] = value;
        Picture.Changed();
    }
}
