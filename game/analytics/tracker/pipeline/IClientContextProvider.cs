namespace Tevra.Runtime.Pipeline;

public interface IClientContextProvider
{
    /// <summary>Null leaves the device out of the events.</summary>
    IReadOnlyDictionary<string, string>? GetContext();
}
