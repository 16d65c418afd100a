using Kivo.Server.Rpc;

namespace Kivo.Server;

/// <summary>
/// What a folder of the service answers. One class in the folder implements this, and its file says so to the service:
/// <c>[assembly: Subsystem&lt;PetsSubsystem&gt;]</c>.
/// </summary>
internal interface ISubsystem
{
    void AddTo(Operations operations, ServiceParts parts);
}
