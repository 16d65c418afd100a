using Kivo.Server;
using Kivo.Server.Hamster;
using Kivo.Server.Rpc;

[assembly: Subsystem<HamsterSubsystem>]

namespace Kivo.Server.Hamster;

/// <summary>The hamsters of each child, and how many mazes they have run through.</summary>
internal sealed class HamsterSubsystem : ISubsystem
{
    public void AddTo(Operations operations, ServiceParts parts) => HamsterOperations.AddTo(operations);
}
