using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Kivo.Server.Rpc;

/// <summary>One operation of a web service. Its name comes from the schema, by its request.</summary>
internal sealed class Operation(Type request, Func<MessageDescriptor> schema, Func<Call, byte[], IMessage> answer)
{
    private readonly Lazy<string> _name = new(() => NameOf(schema()));

    public Type Request => request;

    public string Name => _name.Value;

    public IMessage Answer(Call call, byte[] body) => answer(call, body);

    private static string NameOf(MessageDescriptor request) => request.File.Services
        .SelectMany(service => service.Methods)
        .Single(method => method.InputType == request)
        .Name;
}
