using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Shows a picture of the content by its address, uncropped, and lets go of it at its end.</summary>
public sealed class PictureBox : UiNode
{
    private readonly AssetPicture _picture;

    public PictureBox(string name, string address) : base(name)
    {
        Image = Add(new Image { TakesPointer = false });
        _picture = Add(new AssetPicture { Image = Image, Address = address });
    }

    public Image Image { get; }

    /// <summary>Empty shows nothing.</summary>
    public string Address
    {
        get => _picture.Address;
        set => _picture.Address = value;
    }
}
