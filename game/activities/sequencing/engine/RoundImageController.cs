using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>The picture of what is wanted, in the machine's frame. A tap on it says it again.</summary>
public sealed class RoundImageController : Component, IPointerDown
{
    private const float Margin = 0.1f;

    private readonly SpriteRenderer _picture = new() { Order = 13 };

    public event Action? OnRoundImageClicked;

    /// <summary>In units.</summary>
    public required float FrameSize { get; init; }

    public bool IsClickable { get; set; }

    public void SetRoundImageSprite(Sprite? sprite)
    {
        _picture.Sprite = sprite;
        if (sprite is not null)
        {
            var frame = Sprite.Draw(FrameSize * Screen.PixelsPerUnit, FrameSize * Screen.PixelsPerUnit, static _ => { });
            _picture.Node.Scale = new(SpriteResizeHelper.GetRatioOfTargetImageAndFrame(sprite, frame) - Margin);
            Node.PopIn();
        }
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (IsClickable)
        {
            Node.Punch(new(0.1f), 0.4f, vibrato: 3);
            OnRoundImageClicked?.Invoke();
        }
    }

    protected override void OnCreate()
    {
        Node.Children.Add(new Node("Picture", _picture));
        Node.Add(new BoxCollider { Size = new(FrameSize) });
    }

    protected override void OnDestroy() => OnRoundImageClicked = null;
}
