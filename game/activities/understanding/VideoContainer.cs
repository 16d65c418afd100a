using System.Numerics;
using App.Activities.Understanding;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Understanding;

/// <summary>The board that hangs from above. It shows what the question is about: a text, a picture or a film.</summary>
internal sealed class VideoContainer : UiNode
{
    private const float FadeSeconds = 0.5f;
    private const float FrameWidth = 30;
    private const float RopeLength = 1400;
    private const float RopeWidth = 14;

    private static readonly Vector2 Picture = new(1024, 576);
    private static readonly Colour Wood = Colour.Mix(Palette.Cream, Palette.TintPeach, 0.3f);
    private static readonly Colour DarkWood = Colour.Mix(Palette.TintPeach, Palette.SunInk, 0.3f);

    private readonly UiNode _placeholder;
    private readonly UiNode _image;
    private readonly FilmScreen _films = new(Picture, FadeSeconds);

    /// <param name="placeholder">Address of what is seen before the first question.</param>
    public VideoContainer(string placeholder) : base("Board")
    {
        Size = Picture + new Vector2(2 * FrameWidth);
        _placeholder = new PictureBox("Placeholder", placeholder) { Size = new(300) };
        _image = new UiNode("Image", Image) { Size = Picture - new Vector2(60) };
        Text = new ReadAlong(Picture - new Vector2(70, 40));
        ReplayButton = HearAgainButton.Make(y: HearAgainButton.NextPlace);
        (ReplayButton.Active, ReplayButton.Sound) = (false, UiSounds.Press);
        foreach (var side in (float[])[-1, 1])
        {
            Children.Add(new UiNode("Rope", new Plate { Radius = RopeWidth / 2, Fill = DarkWood, TakesPointer = false })
            {
                Pivot = new(0.5f, 0),
                At = new(side * Picture.X * 0.38f, Picture.Y / 2),
                Size = new(RopeWidth, RopeLength),
            });
        }

        Children.Add(new UiNode("Frame", Surface, new Plate { Radius = Corner.Tile, Fill = Wood, LipHeight = 14, Lip = DarkWood, Shadow = Shadow.Tile }) { Anchors = Anchors.Fill });
        Children.Add(new UiNode("Paper", new Plate { Radius = Corner.Picture, Fill = Palette.Paper, TakesPointer = false }) { Size = Picture });
        Children.Add(_placeholder);
        Children.Add(_image);
        Children.Add(Text);
        Children.Add(_films);
        ShowPlaceholder();
    }

    public Image Image { get; } = new() { TakesPointer = false };

    public ReadAlong Text { get; }

    /// <summary>A tap on it asks again, as the button does.</summary>
    public Touchable Surface { get; } = new();

    /// <summary>Stands where every screen has its loudspeaker.</summary>
    public RoundButton ReplayButton { get; }

    public void ShowPlaceholder() => Show(_placeholder);

    public void ShowImage(Sprite? picture)
    {
        Image.Sprite = picture;
        Show(_image);
    }

    public void ShowText(string words)
    {
        Text.Show(words);
        Show(Text);
    }

    /// <summary>The last picture stays until something else is shown.</summary>
    /// <param name="clip">One that is missing has no length.</param>
    /// <param name="sound">Through which it is heard.</param>
    public Task PlayVideo(VideoClip? clip, AudioSource sound, CancellationToken ct) => _films.Play(clip, sound, ct);

    private void Show(UiNode shown)
    {
        foreach (var layer in (UiNode[])[_placeholder, _image, Text])
        {
            layer.Active = layer == shown;
        }

        _films.FadeOut();
    }
}
