namespace Zerin.AudioServices.V1.Interfaces;

/// <summary>Which of several recordings comes next.</summary>
public enum AudioClipPlayOrder
{
    /// <summary>Always the first.</summary>
    Default = 0,
    Sequential = 1,
    Random = 2,

    /// <summary>None comes again before all others did.</summary>
    RandomExhaustive = 3,
}
