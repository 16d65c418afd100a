using System.Numerics;
using App.ArtActivities.Scripts;
using App.UI.Audio;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Colouring.Art;

/// <summary>The felt pen is heard on the paper: louder and a little higher the faster it goes.</summary>
internal sealed class PenSound : Component
{
    // Units a second.
    private const float FullSpeed = 12;
    private const float PitchRange = 0.35f;

    private readonly GlidingSound _sound = new(OwnMedia.FeltPen);
    private Vector2 _place;

    public required Marker Marker { get; init; }

    protected override void OnCreate() => Node.Add(_sound);

    protected override void OnUpdate()
    {
        var place = Pointer.Position;
        var speed = Marker is { IsActive: true, IsPainting: true } ? Vector2.Distance(place, _place) / Screen.PixelsPerUnit / Time.DeltaTime : 0;
        _place = place;
        _sound.Volume = MathF.Min(1, speed / FullSpeed);
        _sound.Pitch = 1 + (PitchRange * _sound.Volume);
    }
}
