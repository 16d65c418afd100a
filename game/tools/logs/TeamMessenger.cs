using System.Globalization;
using App.Utilities;
using Newtonsoft.Json;
using Zerin.Engine;
using Zerin.State;

namespace App.Tools.Logs;

/// <summary>
/// Posts texts and logs to the channel of the team. The shipped settings name its address and its key, which goes nowhere
/// else. While they name none, the game's own service keeps what is sent.
/// </summary>
public sealed class TeamMessenger
{
    private const string SettingsFile = "TeamChannel/team_channel.json";

    /// <summary>"True" when it has arrived.</summary>
    public event Action<string>? ResponseReceived;

    public Task SendMessage(string textMessage, string target) =>
        Post("/api/chat.postMessage", ("channel", Needed(target)), ("text", Needed(textMessage)));

    /// <param name="userInfo">Stands before the content, and is its title.</param>
    public Task SendFile(string content, string target, string userInfo) => Post(
        "/api/files.upload",
        ("content", userInfo + content),
        ("filename", string.Create(CultureInfo.InvariantCulture, $"Debug-{Time.UtcNow.ToLocalTime():yyyy-MM-dd_hh-mm-ss-tt}.txt")),
        ("filetype", "text"),
        ("title", userInfo),
        ("channels", Needed(target)));

    private static string Needed(string text) => text.Length > 0 ? text : throw new ArgumentException("Nothing was sent: there is no text, or nobody to get it.");

    /// <summary>The key and the family's log travel readable only within this computer.</summary>
    private static Uri Check(string host) =>
        Uri.TryCreate(host, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || (address.Scheme == Uri.UriSchemeHttp && address.IsLoopback))
            ? address
            : throw new InvalidOperationException($"'{host}' in {SettingsFile} is no safe address; nothing was sent.");

    private async Task Post(string path, params (string Name, string Value)[] fields)
    {
        var text = Folders.Current.Shipped.ReadText(SettingsFile);
        var channel = (text is null ? null : JsonConvert.DeserializeObject<Channel>(text)) ?? new("", "");
        var isOwn = string.IsNullOrEmpty(channel.Host);
        using var form = new MultipartFormDataContent();
        foreach (var (name, value) in fields.Prepend(("token", isOwn ? "" : channel.Token ?? "")))
        {
            form.Add(new StringContent(value), name);
        }

        var address = new Uri(Check(isOwn ? GlobalContext.Need<ApiUrl>().InternalServiceUrl : channel.Host!), path); // Just asked.
        var request = new HttpRequest("POST", address.AbsoluteUri) { Body = await form.ReadAsByteArrayAsync(), ContentType = $"{form.Headers.ContentType}" };
        var reply = await Http.Send(request, Application.RunToken);
        Log.Info($"The team's channel answered: {(reply.Succeeded ? reply.Text : reply.Error)}");
        ResponseReceived?.Invoke($"{reply.Succeeded}");
    }

    private sealed record Channel([property: JsonProperty("host")] string? Host, [property: JsonProperty("token")] string? Token);
}
