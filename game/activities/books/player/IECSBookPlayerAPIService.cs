using Zerin.ECS.V1;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>The book that is open, as all systems of the player read and mark it.</summary>
public interface IECSBookPlayerAPIService
{
    Entity[] Entities { get; }

    /// <summary>The pages: whatever is drawn belongs to one.</summary>
    Entity[] ContainerEntities { get; set; }

    int ActivityId { get; }

    /// <summary>For users of the store; it never calls it.</summary>
    Action? Callback { get; set; }

    IReadOnlyDictionary<string, Entity> UUIDEntityDictionary { get; }

    IReadOnlyDictionary<string, Entity> UUIDEntityContainerDictionary { get; set; }

    string? BookName { get; }

    /// <summary>In seconds of the book's clock.</summary>
    float Duration { get; }

    string CdnRootUrl { get; }

    void ConvertPayloadToEntities(BookPlayerData data);

    Entity CreateNewEntity(Dictionary<string, Dictionary<string, string?>> components);

    void AddNewEntities(Entity[] entities);

    /// <summary>Those that have the component, and the second one where it is given.</summary>
    Entity[] EntitiesContainingType(string type, string? type2 = null);

    /// <summary>By a walk through a list; all entities where none is given.</summary>
    Entity FindEntityByUUID(string uuid, Entity[]? pool = null);

    /// <exception cref="KeyNotFoundException">The book names nothing so.</exception>
    Entity FindEntityByUUID(string? uuid, IReadOnlyDictionary<string, Entity> map);

    /// <summary>Sorts the array itself. Those that start together keep their order.</summary>
    Entity[] SortEntitiesByStartTime(Entity[] array);

    string GetCdnUrl(string path);

    bool DoesSystemContainType(string type);
}
