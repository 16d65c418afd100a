using Kivo.Server;
using Kivo.Server.Pets;
using Kivo.Server.Rpc;

[assembly: Subsystem<PetsSubsystem>]

namespace Kivo.Server.Pets;

/// <summary>Who can be adopted, who was, and how they are.</summary>
internal sealed class PetsSubsystem : ISubsystem
{
    public void AddTo(Operations operations, ServiceParts parts)
    {
        var park = new Lazy<PetPark>(() => PetPark.Read(parts.Options.ContentFolder));
        new CatalogOperations(park).AddTo(operations);
        new PetOperations(park).AddTo(operations);
    }
}
