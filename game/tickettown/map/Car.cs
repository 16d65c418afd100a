using App.UI.Audio;
using App.UI.Kit;
using App.UI.Landscape;
using Zerin.Engine;

namespace App.TicketTown.Map;

/// <summary>Goes along the street. Whoever taps it hears it honk, and sees it hurry off in a cloud of smoke.</summary>
internal sealed class Car : Component
{
    private const string Horn = "sound_car_horn";
    private const float Hurry = 6;
    private const float StartSeconds = 0.3f;
    private const float SlowSeconds = 2.5f;
    private const float HopHeight = 0.18f;

    private float _usualSpeed;

    public required Drift Street { get; init; }

    public required Speaking Touch { get; init; }

    protected override void OnCreate()
    {
        _usualSpeed = Street.Speed;
        UiSounds.Prepare(Horn);
        Touch.Tapped += Go;
    }

    protected override void OnDestroy() => Touch.Tapped -= Go;

    private void Go()
    {
        UiSounds.Play(Horn);
        Node.PunchPlace(new(0, HopHeight), StartSeconds, vibrato: 3, elasticity: 0);
        Street.Node.Children.Add(TownSpecks.Smoke());
        SpeedTo(Hurry, StartSeconds).OnComplete(() => SpeedTo(_usualSpeed, SlowSeconds));
    }

    private Tween SpeedTo(float speed, float seconds) => Tween.Value(Street, "speed", () => Street.Speed, value => Street.Speed = value, speed, seconds);
}
