using Tevra.Runtime.Device;

namespace Tevra.Runtime.Pipeline;

public sealed class DefaultClientContextProvider(IDeviceInfoProvider deviceInfoProvider) : IClientContextProvider
{
    public IReadOnlyDictionary<string, string> GetContext()
    {
        var system = deviceInfoProvider.GetOSInfo();
        return new Dictionary<string, string>
        {
            ["form_factor"] = deviceInfoProvider.GetHardwareType().ToString(),
            ["operating_system"] = system.OSName,
            ["operating_system_family"] = system.OSVersion,
            ["device_model"] = deviceInfoProvider.GetManufacturerName(),
        };
    }
}
