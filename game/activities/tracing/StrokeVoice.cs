using System.Numerics;
using App.UI.Audio;
using App.ZuvudAzazova.Scripts.Engine;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Tracing;

/// <summary>The stroke sings: higher as the letter grows, louder and brighter the faster the finger goes. At rest it is silent.</summary>
internal sealed class StrokeVoice : Component
{
    private const float LowestPitch = 0.75f;
    private const float PitchRange = 1.1f;

    // Loud enough from there on, in units a second, and as bright as it gets.
    private const float FullSpeed = 5;
    private const float BrightSpeed = 14;

    private readonly GlidingSound _tone = new(OwnMedia.TracingTone) { Pitch = LowestPitch };

    // The high overtones of the same tone.
    private readonly GlidingSound _shine = new(OwnMedia.TracingShine) { Pitch = LowestPitch };
    private Vector2 _place;
    private float _speed;

    /// <summary>The letter that is being written, if any.</summary>
    public LetterController? Letter { get; set; }

    /// <param name="share">How much of the letter is written.</param>
    public void Follow(float share) => _tone.Pitch = _shine.Pitch = LowestPitch + (PitchRange * share);

    protected override void OnCreate()
    {
        Node.Add(_tone);
        Node.Add(_shine);
    }

    protected override void OnUpdate()
    {
        var place = Letter?.Knob ?? _place;
        _speed = float.Lerp(_speed, Vector2.Distance(place, _place) / Time.DeltaTime, 0.3f);
        _place = place;
        var speed = Letter is { IsHeld: true } ? _speed : 0;
        _tone.Volume = MathF.Min(1, speed / FullSpeed);
        _shine.Volume = MathF.Min(1, speed / BrightSpeed);
    }
}
