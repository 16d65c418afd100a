namespace Zerin.Engine;

/// <summary>How the game holds on to the finger that is its pointer.</summary>
internal enum Grip
{
    /// <summary>Nobody answers: any other finger takes its place.</summary>
    None,

    /// <summary>It pressed something, and gives way once it only rests.</summary>
    Pressed,

    /// <summary>Somebody draws or carries with it, unless another finger turns out to be the one that does.</summary>
    Followed,

    /// <summary>It stays until it lifts.</summary>
    Kept,
}
