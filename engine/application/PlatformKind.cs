namespace Zerin.Engine;

public enum PlatformKind
{
    Windows,
    MacOS,
    Linux,
    Android,
    IOS,
}
