namespace Zerin.Engine;

/// <summary>How a movement gathers and loses speed.</summary>
public enum Ease
{
    /// <summary>The default of the whole game.</summary>
    QuadOut,
    Linear,
    QuadIn,
    QuadInOut,
    CubicOut,
    CubicInOut,
    SineIn,
    SineInOut,
    ExpoInOut,
    BounceOut,

    /// <summary>Goes a little too far and comes back.</summary>
    BackOut,
}
