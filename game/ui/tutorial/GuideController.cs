using System.Numerics;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.TutorialSequencer.Scripts;

/// <summary>A hand in the world that taps and drags.</summary>
public sealed class GuideController : Component
{
    public const float VeryFast = 0.25f;
    public const float Fast = 0.5f;
    public const float Normal = 0.75f;
    public const float Slow = 1;
    public const float VerySlow = 1.5f;

    private const float TapOffset = -0.2f;
    private const float HandScale = 1.7f;
    private const float GhostAlpha = 0.8f;

    /// <summary>From the tip of the finger to the middle of the picture.</summary>
    private static readonly Vector3 Grip = new(0.22f, -0.8f, 0);

    private readonly Node _hand = new("Hand", new SpriteRenderer { SortingLayer = Layers.Foreground, Order = 100 }, new SpriteRendererAddressable { Address = OwnPictures.Hand })
    {
        LocalPosition = Grip,
        Scale = new(HandScale),
    };

    public Vector3 Position
    {
        get => Node.Position;
        set => Node.Position = value;
    }

    /// <summary>In degrees.</summary>
    public float Rotation
    {
        get => _hand.Angle;
        set => _hand.Angle = value;
    }

    public static Node Build()
    {
        var guide = new GuideController();
        return new Node("Guide", guide) { Children = { guide._hand } };
    }

    public async Task MoveTo(Vector3 position, CancellationToken ct, float duration = Normal)
    {
        Node.MoveTo(position, duration).Eased(Ease.CubicInOut);
        await Loop.Seconds(duration, ct);
    }

    public void PerformTapAtLocation(float speed = Normal) => Node.MoveLocalYTo(Node.LocalPosition.Y + TapOffset, speed).Repeated(-1, backAndForth: true);

    /// <param name="to">In the world.</param>
    /// <param name="ghostObject">The hand carries what looks like it.</param>
    public void PerformDragAction(Vector3 to, Node? ghostObject = null, string ghostLayer = Layers.Foreground, float speed = Normal)
    {
        if (ghostObject is not null)
        {
            var ghost = ghostObject.CloneLook(ghostLayer);
            foreach (var part in ghost.GetAllBelow<Renderer>())
            {
                part.Alpha *= GhostAlpha;
            }

            Node.Children.Add(ghost);
        }

        Node.MoveTo(to, speed).Eased(Ease.CubicInOut);
    }

    public void Show() => _hand.Active = true;

    /// <summary>What it carried is gone, too.</summary>
    public void Hide()
    {
        Tween.Kill(Node);
        foreach (var ghost in Node.Children.Where(child => child != _hand).ToArray())
        {
            ghost.Destroy();
        }

        _hand.Active = false;
    }
}
