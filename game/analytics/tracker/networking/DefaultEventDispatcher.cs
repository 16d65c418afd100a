using System.Text;
using Tevra.Runtime.Helpers;
using Zerin.Engine;

namespace Tevra.Runtime.Networking;

/// <summary>Posts events as a form to one address, without a token.</summary>
public sealed class DefaultEventDispatcher(DispatcherConfig config, IDispatchSerializer serializer) : IEventDispatcher
{
    public void Send(object data, Action? onSuccess = null, Action? onFailure = null) =>
        Loop.Forget(Post(serializer.SerializeForDispatch(data), onSuccess, onFailure));

    private async Task Post(string json, Action? onSuccess, Action? onFailure)
    {
        var boundary = $"--{new DateTimeOffset(Time.UtcNow).ToUnixTimeMilliseconds()}";
        var form = $"--{boundary}\r\nContent-Type: text/plain; charset=utf-8\r\n" +
                   $"Content-Disposition: form-data; name=\"arguments\"\r\n\r\n{json}\r\n--{boundary}--\r\n";
        var request = new HttpRequest("POST", config.LogEndpoint ?? "")
        {
            Body = Encoding.UTF8.GetBytes(form),
            ContentType = $"multipart/form-data; boundary={boundary}",
        };
        var result = await Http.Send(request, CancellationToken.None);
        if (result.Succeeded)
        {
            onSuccess?.Invoke();
            return;
        }

        Log.Error(result.Error);
        onFailure?.Invoke();
    }
}
