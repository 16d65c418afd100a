namespace Zerin.Engine;

internal enum MarkKind
{
    Fill,
    Print,
    Ink,

    // Goes on until its end.
    Shape,
    End,
}
