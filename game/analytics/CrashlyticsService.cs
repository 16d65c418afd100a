using System.Diagnostics.CodeAnalysis;

/// <summary>
/// Where a crash reporter learns who plays and what went wrong. None is attached: nothing is kept and nothing leaves the
/// computer.
/// </summary>
[SuppressMessage("Performance", "CA1822", Justification = "A reporter will have a state.")]
public class CrashlyticsService
{
    public void SetAccountData(string? accountUuid, string? userToProductUuid) { }

    public void SetProfileData(string? profileUuid) { }

    public void SetDeviceId(string? deviceId) { }

    public void SetEnvironment(string? environment) { }

    public void LogException(Exception? exception) { }
}
