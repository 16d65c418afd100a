using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Moves slowly to the right, and comes in again at the left.</summary>
internal sealed class Drift : Component
{
    private const float Margin = 2;

    /// <summary>Units a second.</summary>
    public required float Speed { get; set; }

    /// <summary>In units, from 0.</summary>
    public required float Width { get; init; }

    protected override void OnUpdate()
    {
        var x = Node.LocalPosition.X + (Speed * Time.DeltaTime);
        Node.LocalPosition = Node.LocalPosition with { X = x > Width ? -Margin : x };
    }
}
