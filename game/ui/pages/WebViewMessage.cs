using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;

namespace App.CoreServices.Webview;

/// <summary>A message to a page, which reads it as JSON.</summary>
[SuppressMessage("Style", "IDE1006", Justification = "Pages know these names.")]
public struct WebViewMessage<T>(string request, T payload)
{
    /// <summary>What the message answers.</summary>
    [JsonProperty(Order = 1)]
    public string request = request;

    [JsonProperty(Order = 2)]
    public T payload = payload;

    [JsonProperty(Order = 3)]
    public bool success = true;

    [JsonProperty(Order = 4)]
    public int error = -1;
}
