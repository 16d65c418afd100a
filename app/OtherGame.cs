namespace Kivo.Desktop;

/// <summary>Whether somebody plays with the same data already.</summary>
internal enum OtherGame
{
    None,

    /// <summary>It has come to the front.</summary>
    TakesOver,

    Hangs,
}
