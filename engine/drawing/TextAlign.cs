/*
 * Three ways to align text; Left, being zero, is the default.
 */
namespace Zerin.Engine;

public enum TextAlign
{
    Left,
    Centre,
    Right,
}
