namespace Zerin.Engine;

internal enum MarkKind
{
    Fill,
    Print,
    Ink,

    // These go on until their end.
    Shape,
    Layer,
    Masks,
    End,
}
