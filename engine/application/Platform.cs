namespace Zerin.Engine;

/// <summary>The kind of computer. The one place that is asked; a Linux desktop counts like the two others.</summary>
public sealed record Platform(PlatformKind Kind)
{
    public static Platform Current => Game.Current.Devices.Platform;

    public static Platform OfThisComputer { get; } = new(
        System.OperatingSystem.IsWindows() ? PlatformKind.Windows :
        System.OperatingSystem.IsMacOS() ? PlatformKind.MacOS : PlatformKind.Linux);

    public bool IsDesktop => Kind is PlatformKind.Windows or PlatformKind.MacOS or PlatformKind.Linux;
    public bool IsMobile => !IsDesktop;
}
