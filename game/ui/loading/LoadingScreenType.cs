namespace App.Loading;

public enum LoadingScreenType
{
    DEFAULT = 0,
    HAMSTER = 1,
}
