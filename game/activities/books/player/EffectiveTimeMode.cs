namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Which time counts as read.</summary>
public enum EffectiveTimeMode
{
    OnlyPlay = 0,
    All = 1,
}
