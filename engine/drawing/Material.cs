namespace Zerin.Engine;

/// <summary>Effects on a picture, by the names that the game uses: "_GrayscaleAmount", "_Arc2" and so on.</summary>
public sealed class Material
{
    internal const string GreyName = "_GrayscaleAmount";
    internal const string ArcName = "_Arc2";
    internal const string FillName = "_Fill";
    internal const string PictureName = "_MainTex";

    private readonly Dictionary<string, float> _floats = [];
    private readonly Dictionary<string, Texture?> _textures = [];

    public Material() { }

    private Material(Material source)
    {
        _floats = new(source._floats);
        _textures = new(source._textures);
    }

    public float GetFloat(string name) => _floats.GetValueOrDefault(name);

    internal float GetFloat(string name, float otherwise) => _floats.GetValueOrDefault(name, otherwise);

    public void SetFloat(string name, float value)
    {
        _floats[name] = value;
        Picture.Changed();
    }

    public Texture? GetTexture(string name) => _textures.GetValueOrDefault(name);

    /// <summary>"_MainTex" is shown in the place of a sprite's own picture.</summary>
    public void SetTexture(string name, Texture? value)
    {
        _textures[name] = value;
        Picture.Changed();
    }

    internal Material Copy() => new(this);
}
