using System.Text;
using Zerin.Engine;

namespace Kivo.Api;

/// <summary>Posts through the engine. Failed attempts are repeated at once.</summary>
public class EngineHttp : IHttp
{
    private const string Tag = "KIVO_HTTP";

    // All attempts of a call carry the same one, so that a service that has done its work answers again without doing it twice.
    private const string CallIdHeader = "Idempotency-Key";

    public async Task<string> Request(string uri, RequestArgs requestArgs, string token, string? arguments)
    {
        var form = new Header(arguments ?? "");
        var result = await Post(uri, requestArgs, token, form.FormData, $"multipart/form-data; boundary={form.Boundary}", isText: true);
        return result.Text;
    }

    public async Task<byte[]> RequestBinary(string uri, RequestArgs requestArgs, string token, byte[] arguments) =>
        (await Post(uri, requestArgs, token, arguments, "application/octet-stream", isText: false)).Body;

    private static async Task<HttpResult> Post(
        string uri, RequestArgs settings, string token, byte[] body, string contentType, bool isText)
    {
        var request = new HttpRequest("POST", uri)
        {
            Body = body,
            ContentType = contentType,
            TimeoutSeconds = settings.Timeout,
            Headers = new Dictionary<string, string>
            {
                ["Authorization"] = token,
                [CallIdHeader] = Guid.NewGuid().ToString(),
            },
        };

        // Bodies hold what families say and do, and stay out of the log.
        Log.Detail($"Request sent. Method: POST Uri: {uri} Arguments: {body.GetType().Name}", Tag);
        for (var attemptsLeft = settings.NumOfRetries; ; attemptsLeft--)
        {
            var result = await Http.Send(request, CancellationToken.None);
            if (result.Succeeded)
            {
                Log.Detail($"Response received. Method: POST Uri: {uri} Response: {(isText ? result.Text : result.Body.GetType().Name)}", Tag);
                return result;
            }

            Log.Exception(new HttpRequestException(Describe(result)), result.Error);
            if (attemptsLeft < 1)
            {
                var failure = new FailedRequestException($"Unable to fulfill request to {uri}");
                Log.Exception(failure);
                throw failure;
            }

            Log.Info($"Trying request again. Attempts left {attemptsLeft} Method: POST Uri: {uri} Arguments: {body.GetType().Name}", Tag);
        }
    }

    private static string Describe(HttpResult result) => result.Outcome == HttpOutcome.HttpError
        ? "Invalid HTTP request."
        : "Something went wrong when communicating with the network.";

    /// <summary>
    /// A form with one field, just as the log service reads it: bare line feeds, and no "--" behind the last boundary.
    /// </summary>
    public sealed class Header
    {
        public Header(string json)
        {
            Boundary = $"--------------------------{new DateTimeOffset(Time.UtcNow).ToUnixTimeMilliseconds()}";
            FormData = Encoding.UTF8.GetBytes(
                $"--{Boundary}\nContent-Disposition: form-data; name=\"arguments\"\n\n{json}\n--{Boundary}");
        }

        public string Boundary { get; }
        public byte[] FormData { get; }
    }
}
