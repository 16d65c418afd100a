namespace App.Loading;

public enum LoadingScreenType
{
    DEFAULT = 0,
    HAMSTER = 1,

    /// <summary>They close over the town, and part over the house or whatever comes after it.</summary>
    CLOUDS = 2,

    /// <summary>Carries the companion from one world to the next.</summary>
    WHIRL = 3,
}
