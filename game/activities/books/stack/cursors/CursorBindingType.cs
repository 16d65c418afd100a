namespace Zerin.UIServices.V1.Core;

/// <summary>What the pointer does over a thing.</summary>
public enum CursorBindingType
{
    Hover = 0,
    Click = 1,
    Drag = 2,
}
