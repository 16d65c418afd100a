using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>Goes up and down, as somebody does who runs or rides on a cloud.</summary>
internal sealed class Bob : Component
{
    public required float Height { get; init; }
    public required float HopsASecond { get; init; }

    protected override void OnUpdate() =>
        Node.LocalPosition = new(0, Height * MathF.Abs(MathF.Sin((float)Time.Now * HopsASecond * MathF.PI)), 0);
}
