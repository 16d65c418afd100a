using Kivo.Server;
using Kivo.Server.Learning;
using Kivo.Server.Rpc;

[assembly: Subsystem<LearningSubsystem>]

namespace Kivo.Server.Learning;

internal sealed class LearningSubsystem : ISubsystem
{
    public void AddTo(Operations operations, ServiceParts parts)
    {
        new PathOperations(parts.Pack).AddTo(operations);
        new ActivityOperations(parts.Pack, new MissedWords(parts.Pack)).AddTo(operations);
        new AreaOperations(parts.Pack).AddTo(operations);
        new AnnouncementOperations(parts.Pack).AddTo(operations);
    }
}
