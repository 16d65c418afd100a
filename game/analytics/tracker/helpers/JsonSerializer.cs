using System.Globalization;

namespace Tevra.Runtime.Helpers;

public sealed class JsonSerializer : IDispatchSerializer
{
    // Its own settings: the names of the events must stay as they are, whatever the rest of the game does.
    private readonly Newtonsoft.Json.JsonSerializer _serializer = Newtonsoft.Json.JsonSerializer.Create();

    public string SerializeForDispatch(object? dataToSerialize)
    {
        using var text = new StringWriter(CultureInfo.InvariantCulture);
        _serializer.Serialize(text, new Dictionary<string, object?> { ["events"] = dataToSerialize });
        return text.ToString();
    }
}
