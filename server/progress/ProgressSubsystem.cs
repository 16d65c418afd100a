using Kivo.Server;
using Kivo.Server.Learning;
using Kivo.Server.Progress;
using Kivo.Server.Rpc;

[assembly: Subsystem<ProgressSubsystem>]

namespace Kivo.Server.Progress;

internal sealed class ProgressSubsystem : ISubsystem
{
    public void AddTo(Operations operations, ServiceParts parts)
    {
        new ProgressOperations(parts.Pack).AddTo(operations);
        new PlayOperations(parts.Pack, new MissedWords(parts.Pack)).AddTo(operations);
    }
}
