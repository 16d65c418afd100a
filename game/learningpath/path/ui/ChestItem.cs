using System.Numerics;
using App.LearningPath.Path.Scenes;
using App.UI.Kit;
using Zerin.Engine;

namespace App.LearningPath.Scripts.UI;

/// <summary>One thing out of a chest, on its way to the ticket counter.</summary>
public sealed class ChestItem : Component
{
    /// <summary>From its middle, while it trembles.</summary>
    public const float Reach = (Size / 2) + 0.15f;

    private const float Size = 2.1f;
    private const float PopSeconds = 0.3f;
    private const float FlySeconds = 1;
    private const float ShrinkSeconds = 0.75f;
    private const string ArrivalSound = "sound_ticket";

    private Func<Vector3> _destination = static () => Vector3.Zero;

    public Action? OnArrival { get; init; }

    /// <param name="destination">Asked when it flies: by then the view may have moved.</param>
    public void Init(Sprite sprite, Func<Vector3> destination)
    {
        _destination = destination;
        var scale = Size / MathF.Max(sprite.Size.X, sprite.Size.Y);
        Node.Add(new SpriteRenderer { Sprite = sprite, Size = sprite.Size * scale, Order = PathOrder.Prizes });
        Node.Active = false;
        UiSounds.Prepare(ArrivalSound);
    }

    /// <summary>Pops out to a place of its own, so that all can be counted, and trembles there.</summary>
    /// <param name="place">From where it came out.</param>
    public void Hang(Vector2 place)
    {
        Node.Active = true;
        Node.MoveTo(Node.Position + new Vector3(place, 0), PopSeconds).Eased(Ease.BackOut)
            .OnComplete(() => Node.Shake(1, new(0.1f), vibrato: 3, fadeOut: false).Repeated(-1));
    }

    /// <param name="delay">Seconds until it flies.</param>
    public void FlyToPosition(float delay) => Node.MoveTo(_destination(), FlySeconds).Eased(Ease.CubicInOut).After(delay).OnComplete(OnReachDestination);

    /// <summary>Its name is said. One that is on its way already just flies.</summary>
    public void Nod()
    {
        if (IsAlive)
        {
            Node.Punch(new(0.3f), 0.6f, vibrato: 2);
        }
    }

    public void OnReachDestination()
    {
        UiSounds.Play(ArrivalSound);
        OnArrival?.Invoke();
        Node.ScaleTo(0, ShrinkSeconds).OnComplete(Node.Destroy);
    }
}
