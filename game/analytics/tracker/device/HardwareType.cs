using System.Diagnostics.CodeAnalysis;

namespace Tevra.Runtime.Device;

/// <summary>Written by name into every event, just as it is spelled here.</summary>
[SuppressMessage("Style", "IDE1006", Justification = "The names are read by the server.")]
public enum HardwareType
{
    unidentified = 0,
    phone = 1,
    tablet = 2,
    laptop = 3,
    desktop = 4,
    smartTv = 5,
    console = 6,
    smartWatch = 7,
    smartScreen = 8,
}
