using Zerin.Engine;

namespace App.Loading;

/// <summary>Hops as somebody does who runs.</summary>
internal sealed class Bob : Component
{
    private const float Height = 16;
    private const float HopsASecond = 3;

    protected override void OnUpdate() =>
        Node.LocalPosition = new(0, Height * MathF.Abs(MathF.Sin((float)Time.Now * HopsASecond * MathF.PI)), 0);
}
