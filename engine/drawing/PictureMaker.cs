using System.Numerics;

namespace Zerin.Engine;

/// <summary>Draws all cameras and canvases in their order, onto the window or into memory.</summary>
public sealed class PictureMaker : IDisposable
{
    public Vector2 VirtualSize { get; private set; } = new(1920, Screen.DefaultHeight);

    internal void Draw(IWindow window) { }

    public void Dispose() { }
}
