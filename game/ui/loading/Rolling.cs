using Zerin.Engine;

namespace App.Loading;

/// <summary>Lets a strip pass by for ever. Its picture has to repeat after a period, and stand over the screen by one.</summary>
internal sealed class Rolling : Component
{
    private float _way;

    public required float Period { get; init; }

    /// <summary>Pixels a second, to the left.</summary>
    public required float Speed { get; init; }

    protected override void OnUpdate()
    {
        _way = (_way + (Speed * Time.DeltaTime)) % Period;
        var strip = (UiNode)Node; // Strips lie on a canvas.
        strip.At = strip.At with { X = -_way };
    }
}
