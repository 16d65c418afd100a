namespace App.Utilities;

public enum ScreenOrientation
{
    Portrait,
    LandscapeLeft,
}
