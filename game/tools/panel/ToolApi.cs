using App.DebugMenu;
using App.ErrorHandler.Scripts.Interface;
using App.Utilities;
using Google.Protobuf;
using Kivo.Api;
using Kivo.Rules;
using Zerin.State;

namespace App.Tools.Panel;

/// <summary>The calls of the tools. A refusal is an answer for a tester, not the end of the game.</summary>
internal static class ToolApi
{
    private static readonly RequestArgs HandledHere = RequestArgs.Usual with { HandlesRefusal = true };

    public static Task<T> Call<T>(string endpoint, IMessage request) where T : IMessage<T>, new() =>
        GlobalContext.Need<IApi>().RequestProtobuf<T>(endpoint, request.ToByteArray(), HandledHere, isCritical: false);

    /// <summary>The content of any kind of activity, as its game gets it.</summary>
    public static async Task<IMessage> GetContent(string type, int activity, int version)
    {
        var kind = ActivityKinds.Find(type) ?? throw new InvalidOperationException($"There is no kind of activity '{type}'.");
        var request = new LpActivityV2.GetContentRequest { ActivityId = activity, Version = version };
        var call = typeof(ToolApi).GetMethod(nameof(Call))!.MakeGenericMethod(kind.ClrType); // Stands above.
        var reply = (Task)call.Invoke(null, ["activity_get", request])!; // It always gives one.
        await reply;
        return (IMessage)((dynamic)reply).Result;
    }

    /// <summary>
    /// To the internal service, with its own key. Without one, or without its address, nothing is sent: the key must not reach
    /// another server, nor the family's token this one.
    /// </summary>
    public static Task<T> CallInternal<T>(string endpoint, IMessage request) where T : IMessage<T>, new()
    {
        var urls = GlobalContext.Need<ApiUrl>();
        var key = InternalServiceKeyFactory.GetLoginToken(urls.ApiRootUrl);
        return key.Length > 0 && urls.InternalServiceUrl.Length > 0
            ? GlobalContext.Need<IApi>().RequestProtobuf<T>(endpoint, request.ToByteArray(), HandledHere, key, urls.InternalServiceUrl, isCritical: false)
            : throw new InvalidOperationException("The internal service has no key or no address here; nothing was sent.");
    }

    /// <summary>Runs what has calls of its own, without popups.</summary>
    public static Task<T> Quietly<T>(Func<Task<T>> action) => GlobalContext.Need<IErrorHandlerService>().Quietly(action);
}
