using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A small coloured disc on the corner of something: done, try again, news.</summary>
public sealed class Badge : UiNode
{
    private const float EdgeShare = 0.09f;

    public Badge(string name, Icon icon, Tone tone, float diameter = 66) : base(name)
    {
        Size = new(diameter);
        Add(new Plate { Radius = Plate.Pill, Fill = tone.Face, BorderWidth = diameter * EdgeShare, Border = Palette.Paper, TakesPointer = false });
        Children.Add(new UiNode("Icon", new IconDrawing { Icon = icon, Colour = tone.Content }) { Size = new(diameter * 0.55f) });
    }

    /// <summary>Address of a picture that stands in the icon's place.</summary>
    public string Picture
    {
        init => Children.Add(new PictureBox("Picture", value) { Size = Size * 0.6f });
    }

    /// <summary>Says that there is something new.</summary>
    public static Badge News() => new("News", Icon.None, Tone.Coral, 32);
}
