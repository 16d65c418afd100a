/*
 * Names what Control.RefreshState picks, testing Disabled first and Normal last.
 */
namespace Zerin.Engine;

public enum ControlState
{
    Normal,
    Pointed,
    Pressed,
    Disabled,
}
