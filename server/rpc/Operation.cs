using Google.Protobuf;
using Google.Protobuf.Reflection;
using Kivo.Server.Store;

namespace Kivo.Server.Rpc;

/// <summary>One operation of a web service. Its name comes from the schema, by its request.</summary>
internal sealed class Operation(
    Type request, Func<MessageDescriptor> schema, Func<byte[], IMessage> read, Func<Call, IMessage, IMessage> answer, SlowWork? before)
{
    private readonly Lazy<string> _name = new(() => NameOf(schema()));

    public Type Request => request;

    public string Name => _name.Value;

    /// <summary>
    /// The game only wants to know something. It gets its answer on a full disk, too: what the answer would have noted by the way
    /// is noted the next time.
    /// </summary>
    public bool IsQuestion => Name.StartsWith("Get", StringComparison.Ordinal) || Name.StartsWith("Enumerate", StringComparison.Ordinal);

    public IMessage Read(byte[] body) => read(body);

    public Task<string> Prepare(Database database, string token, IMessage asked) => before?.Invoke(database, token, asked) ?? Task.FromResult("");

    public IMessage Answer(Call call, IMessage asked) => answer(call, asked);

    private static string NameOf(MessageDescriptor request) => request.File.Services
        .SelectMany(service => service.Methods)
        .Single(method => method.InputType == request)
        .Name;
}
