using Zerin.Engine;
using Zerin.JsonServices.V1.Interfaces;
using Zerin.WebServices.V1.Interfaces;

namespace Zerin.WebServices.V1.Core;

public sealed class WebResponse(IWebRequest request, HttpResult result, IJsonService jsonService) : IWebResponse
{
    private const int NotModified = 304;

    public bool Success => HasAnswer && result.Status is (>= 200 and < 300) or NotModified;

    public int StatusCode => HasAnswer ? result.Status : -1;

    public Uri? Uri => request.Uri;

    private bool HasAnswer => result.Outcome is HttpOutcome.Success or HttpOutcome.HttpError;

    public T? As<T>() => jsonService.Deserialize<T>(GetText() ?? "");

    public IWebPayload? As(Type type) => (IWebPayload?)jsonService.Deserialize(GetText() ?? "", type);

    public string? GetText() => HasAnswer ? result.Text : null;

    public byte[]? GetBytes() => HasAnswer ? result.Body : null;
}
