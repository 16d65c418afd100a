using App.Activities.Books.Stack.Promises;
using App.Activities.Books.Stack.Web;
using Zerin.Engine;
using Zerin.JsonServices.V1.Interfaces;
using Zerin.LogServices.Interfaces.V1.Interfaces;
using Zerin.Promises.V1.Interfaces;
using Zerin.WebServices.Interfaces.V1.Exceptions;
using Zerin.WebServices.V1.Interfaces;

namespace Zerin.WebServices.V1.Core;

/// <summary>Sends the requests of the book player's stack over the engine's HTTP, and tells of them by promises.</summary>
public sealed class WebService(IJsonService jsonService, ILogService logService) : IWebService
{
    private const int TimeoutSeconds = 60;

    public bool ShouldLog { get; set; }

    public IPromise<IWebResponse> Request(IWebRequest webRequest)
    {
        if (ShouldLog)
        {
            Log("WebService: Request <color=olive>{0}</color> => {1}", webRequest.Uri.AsSent(), Outline(webRequest));
        }

        var promise = PromiseTasks.Run($"WebService: {webRequest.Uri.AsSent()}", ct => Send(webRequest, ct));
        promise.CancelRequested += (_, _) => Log("WebService: Canceled Request => <color=olive>{0}</color>", webRequest.Uri.AsSent());
        return promise;
    }

    /// <summary>Names alone: any value may be a session, a key or a password, and testers send the log to their team.</summary>
    private string Outline(IWebRequest request) => jsonService.Serialize(new
    {
        Method = $"{request.Method}",
        Headers = request.Headers.Keys,
        Fields = request.Fields.Keys,
        BinaryData = request.BinaryData.Keys,
    });

    private async Task<IWebResponse> Send(IWebRequest request, CancellationToken ct)
    {
        var form = FormBody.Of(request);
        var result = await Http.Send(
            new HttpRequest(request.Method.ToString().ToUpperInvariant(), $"{request.Uri}")
            {
                Headers = request.Headers,
                Body = form?.Bytes,
                ContentType = form?.ContentType ?? "application/octet-stream",
                TimeoutSeconds = TimeoutSeconds,
            },
            ct);
        ct.ThrowIfCancellationRequested();
        var response = new WebResponse(request, result, jsonService);
        Log("WebService: Response <color=olive>{0}</color> => {1}, Contents => {2}", request.Uri.AsSent(), response.StatusCode, $"{result.Body.Length} bytes");
        switch (result.Outcome)
        {
            case HttpOutcome.Aborted:
                throw new WebRequestAbortedException(request, response);
            case HttpOutcome.NetworkError:
                request.FailureCallback?.Invoke(response);
                throw new WebRequestFailedException(request, response);
            case HttpOutcome.Timeout:
                request.FailureCallback?.Invoke(response);
                throw new WebRequestTimeoutException(request, response);
            default:
                request.SuccessCallback?.Invoke(response);
                return response;
        }
    }

    private void Log(string format, params object?[] args)
    {
        if (ShouldLog)
        {
            logService.InfoFormat(null, format, args);
        }
    }
}
