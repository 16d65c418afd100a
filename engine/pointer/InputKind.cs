namespace Zerin.Engine;

internal enum InputKind
{
    Move,
    Press,
    Release,
    Cancel,
    Leave,
    Wheel,
    Text,
    Composition,
    Key,
    Focus,
}
