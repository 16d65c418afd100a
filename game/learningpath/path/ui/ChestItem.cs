using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.LearningPath.Scripts.UI;

/// <summary>One thing out of a chest, on its way to the ticket counter.</summary>
public sealed class ChestItem : Component
{
    private const float Size = 1.05f;
    private const float FlySeconds = 1;
    private const float ShrinkSeconds = 0.75f;
    private const float FanStep = 0.95f;
    private const float FanHeight = 2.4f;
    private const float FanSag = 0.08f;
    private const string ArrivalSound = "sound_ticket";

    private Vector3 _destination;

    public Action? OnArrival { get; init; }

    public void Init(Sprite sprite, Vector3 destination)
    {
        _destination = destination;
        var scale = Size / MathF.Max(sprite.Size.X, sprite.Size.Y);
        Node.Add(new SpriteRenderer { Sprite = sprite, Size = sprite.Size * scale, Order = PathOrder.Prizes });
        Node.Active = false;
        UiSounds.Prepare(ArrivalSound);
    }

    /// <summary>Trembles in the air first.</summary>
    /// <param name="delay">Seconds until it flies.</param>
    /// <param name="place">Its place in the fan of all things, counted from the middle to the right.</param>
    public void FlyToPosition(float delay, float place = 0)
    {
        Node.Active = true;
        Loop.Forget(Fly(delay, place, Token));
    }

    private async Task Fly(float delay, float place, CancellationToken ct)
    {
        // Each pops out to a place of its own, so that they can be counted.
        var goal = Node.Position + new Vector3(place * FanStep, FanHeight - (place * place * FanSag), 0);
        await Node.MoveTo(goal, 0.3f).Eased(Ease.BackOut).Ended.WaitAsync(ct);
        await Node.Shake(delay - 0.3f, new(0.1f), vibrato: 3).Ended.WaitAsync(ct);
        await Node.MoveTo(_destination, FlySeconds).Eased(Ease.CubicInOut).Ended.WaitAsync(ct);
        OnReachDestination();
    }

    public void OnReachDestination()
    {
        UiSounds.Play(ArrivalSound);
        OnArrival?.Invoke();
        Node.ScaleTo(0, ShrinkSeconds).OnComplete(Node.Destroy);
    }
}
