using Zerin.Engine;

namespace App.UI.Loading;

internal sealed class Turn : Component
{
    /// <summary>Against the clock.</summary>
    public required float DegreesASecond { get; init; }

    protected override void OnUpdate() => Node.Angle = (Node.Angle + (DegreesASecond * Time.DeltaTime)) % 360;
}
