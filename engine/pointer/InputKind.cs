namespace Zerin.Engine;

internal enum InputKind
{
    Move,
    Press,
    Release,
    Leave,
    Wheel,
    Text,
    Composition,
    Key,
    Focus,
}
