/*
 * Tells whether a picture is kept inside masks or outside them.
 */
namespace Zerin.Engine;

public enum MaskMode
{
    None,
    VisibleInside,
    VisibleOutside,
}
