namespace Localization.Scripts;

public enum FontType
{
    CHILD = 0,
    PARENT = 1,
}
