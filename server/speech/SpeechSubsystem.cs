using Kivo.Server;
using Kivo.Server.Rpc;
using Kivo.Server.Speech;

[assembly: Subsystem<SpeechSubsystem>]

namespace Kivo.Server.Speech;

/// <summary>Hears whether a child has said the right word.</summary>
internal sealed class SpeechSubsystem : ISubsystem
{
    public void AddTo(Operations operations, ServiceParts parts) => new SpeechOperations(parts.Options.Hearing).AddTo(operations);
}
