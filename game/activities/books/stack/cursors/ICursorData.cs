using System.Numerics;
using Zerin.Engine;
using Zerin.UIServices.V1.Core;

namespace Zerin.UIServices.V1.Interfaces;

public interface ICursorData
{
    Texture Texture { get; }

    /// <summary>The point of the picture that touches, in pixels from its upper left corner.</summary>
    Vector2 HotSpot { get; }

    CursorMode CursorMode { get; }
}
