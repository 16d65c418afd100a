using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Leans to and fro as if in a light wind.</summary>
internal sealed class Sway : Component
{
    private const float Seconds = 4.4f;

    public float Degrees { get; init; } = 1;

    /// <summary>Any number that differs from the neighbours', so that they don't move in step.</summary>
    public float Start { get; init; }

    protected override void OnUpdate() =>
        Node.Angle = Degrees * MathF.Sin(((float)Time.Now * 2 * MathF.PI / Seconds) + (Start * 0.01f));
}
