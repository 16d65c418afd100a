using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// A round button with an icon: quiet for back, close and menu, green for the one main thing of the screen.
/// </summary>
public sealed class RoundButton : PressNode
{
    public const float CloseSize = 104;
    public const float TopBarSize = 120;
    public const float ArrowSize = 132;
    public const float AddSize = 168;
    public const float MainSize = 196;

    private const float LipShare = 0.085f;
    private const float IconShare = 0.58f;

    private readonly IconDrawing _icon;

    /// <param name="button">For one that also tells when the mouse comes over it.</param>
    public RoundButton(string name, Icon icon = Icon.None, float diameter = TopBarSize, Zerin.Engine.Button? button = null)
        : base(name, diameter * LipShare, Plate.Pill, button)
    {
        Size = new(diameter);
        _icon = Coloured(new IconDrawing { Icon = icon });
        Face.Children.Add(new UiNode("Icon", _icon) { Size = new(diameter * IconShare) });
    }

    public Icon Icon
    {
        get => _icon.Icon;
        set => _icon.Icon = value;
    }

    /// <summary>Address of a picture that stands in the icon's place, for things and places.</summary>
    public string Picture
    {
        init => Face.Children.Add(new PictureBox("Picture", value) { Size = new(Size.X * IconShare) });
    }
}
