using System.Numerics;
using Zerin.Engine;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed record CursorData(Texture Texture, Vector2 HotSpot, CursorMode CursorMode = CursorMode.Automatic) : ICursorData;
