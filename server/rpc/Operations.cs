using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Kivo.Server.Rpc;

/// <summary>
/// Everything the service answers, found by address. The address follows from the schema: package
/// "ProfileServiceProtoLayer.Lesson.V1" and operation "EarnPrize" make
/// "/ws/profile/v1.0/rpc/Lesson/EarnPrize/init".
/// </summary>
internal sealed class Operations
{
    private const string PackageEnding = "ServiceProtoLayer";

    // Only a voice is longer.
    private const int LongestRequest = 64 * 1024;

    // In letters. Names and words are far from it, but what other programs send is kept for good, and in every copy.
    private const int LongestText = 1000;

    // Reading a schema costs time, so each package waits for its first call.
    private readonly Dictionary<string, List<Operation>> _byResource = [];

    /// <param name="answer">From request to reply, in one transaction.</param>
    /// <param name="before">What takes too long for that.</param>
    /// <param name="longestText">For requests in which parents write as much as they like.</param>
    public void Serve<TRequest, TReply>(Func<Call, TRequest, TReply> answer, SlowWork? before = null, int longestText = LongestText)
        where TRequest : class, IMessage<TRequest>, new()
        where TReply : IMessage
    {
        var resource = ResourceOf(typeof(TRequest));
        if (!_byResource.TryGetValue(resource, out var operations))
        {
            _byResource.Add(resource, operations = []);
        }

        if (operations.Exists(static operation => operation.Request == typeof(TRequest)))
        {
            throw new InvalidOperationException($"{typeof(TRequest)} is answered twice. An operation belongs to one subsystem.");
        }

        operations.Add(new Operation(
            typeof(TRequest),
            () => new TRequest().Descriptor,
            body => Read<TRequest>(body, longestText),
            (call, request) => answer(call, (TRequest)request),
            before));
    }

    /// <summary>Reads all schemas. They are the game's too, so its own first calls gain as much.</summary>
    public void Prepare()
    {
        foreach (var operation in _byResource.Values.SelectMany(operations => operations))
        {
            _ = operation.Name;
        }
    }

    public Operation? Find(string path)
    {
        var parts = path.Split('/');
        return parts is ["", "ws", var service, var version, "rpc", var resource, var name, "init"]
            && _byResource.TryGetValue($"{service}/{version}/{resource}", out var operations)
            ? operations.Find(operation => operation.Name == name)
            : null;
    }

    private static string ResourceOf(Type request)
    {
        var parts = request.Namespace!.Split('.'); // generated classes always stand in their package
        var service = parts[0][..^PackageEnding.Length].ToLowerInvariant();
        return $"{service}/{parts[2].ToLowerInvariant()}.0/{parts[1]}";
    }

    private static TRequest Read<TRequest>(byte[] body, int longestText)
        where TRequest : class, IMessage<TRequest>, new()
    {
        var request = new TRequest();
        if (body.Length > LongestRequest && !request.Descriptor.Fields.InDeclarationOrder().Any(static field => field.FieldType == FieldType.Bytes))
        {
            throw Refusal.Unreadable("A request of this length");
        }

        // The game sends this single byte, which is no message, when it has nothing to say.
        if (body is [0x80])
        {
            return request;
        }

        try
        {
            request = new MessageParser<TRequest>(static () => new TRequest()).WithDiscardUnknownFields(true).ParseFrom(body);
        }
        catch (InvalidProtocolBufferException)
        {
            throw Refusal.Unreadable("The request");
        }

        // Few requests are so long that one of their texts could be.
        if (body.Length > longestText && SaysTooMuch(request, longestText))
        {
            throw Refusal.Unreadable("A text of this length");
        }

        return request;
    }

    private static bool SaysTooMuch(IMessage request, int longestText) =>
        TextsIn(request).Any(text => text.Length > longestText)
        || TextsIn(request).Sum(static text => (long)text.Length) > LongestRequest;

    private static IEnumerable<string> TextsIn(object? value) => value switch
    {
        string text => [text],
        IMessage message => message.Descriptor.Fields.InDeclarationOrder().SelectMany(field => TextsIn(field.Accessor.GetValue(message))),
        IDictionary map => TextsIn(map.Keys).Concat(TextsIn(map.Values)),
        IEnumerable list and not ByteString => list.Cast<object?>().SelectMany(TextsIn),
        _ => [],
    };
}
