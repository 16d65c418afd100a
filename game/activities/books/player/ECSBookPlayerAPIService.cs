using App.Utilities;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

public sealed class ECSBookPlayerAPIService : IECSBookPlayerAPIService
{
    private const string Digits = "0123456789abcdefghijklmnopqrstuvwxyz";

    public string? BookName { get; private set; }

    public string CdnRootUrl { get; private set; } = "";

    public Action? Callback { get; set; }

    public Entity[] Entities { get; private set; } = [];

    public Entity[] ContainerEntities { get; set; } = [];

    public int ActivityId { get; private set; }

    public float Duration { get; private set; }

    public IReadOnlyDictionary<string, Entity> UUIDEntityDictionary { get; private set; } = new Dictionary<string, Entity>();

    public IReadOnlyDictionary<string, Entity> UUIDEntityContainerDictionary { get; set; } = new Dictionary<string, Entity>();

    public void ConvertPayloadToEntities(BookPlayerData data)
    {
        (ActivityId, CdnRootUrl) = (data.ActivityId, data.CdnRootUrl);
        if (data.Entities is null)
        {
            return;
        }

        Entities = data.Entities;
        ContainerEntities = EntitiesContainingType("container");
        UUIDEntityDictionary = Entities.ToDictionary(static entity => entity.Uuid);
        UUIDEntityContainerDictionary = ContainerEntities.ToDictionary(static entity => entity.Uuid);
        if (DoesSystemContainType("bookSettings"))
        {
            BookName = EntitiesContainingType("bookSettings")[0].Read("bookSettings", "title");
        }

        if (EntitiesContainingType("timeSettings") is [var settings, ..])
        {
            Duration = (float)settings.Number("timeSettings", "duration");
        }
    }

    public Entity CreateNewEntity(Dictionary<string, Dictionary<string, string?>> components)
    {
        var uuid = $"_{ToBase36(Entities.Length - 1)}";
        AddNewEntities([new Entity(uuid, components)]);
        return FindEntityByUUID(uuid);
    }

    public void AddNewEntities(Entity[] entities) => Entities = [.. Entities, .. entities];

    public Entity[] EntitiesContainingType(string type, string? type2 = null) =>
        Array.FindAll(Entities, entity => entity.Has(type) && (type2 is null || entity.Has(type2)));

    public bool DoesSystemContainType(string type)
    {
        if (Entities.Length == 0)
        {
            Log.Error("Entities queried before list was populated.");
        }

        return Array.Exists(Entities, entity => entity.Has(type));
    }

    public Entity FindEntityByUUID(string uuid, Entity[]? pool = null) => Array.Find(pool ?? Entities, entity => entity.Uuid == uuid) ?? Entity.None;

    public Entity FindEntityByUUID(string? uuid, IReadOnlyDictionary<string, Entity> map)
    {
        if (uuid is null)
        {
            Log.Exception(new ArgumentNullException(nameof(uuid)));
            return Entity.None;
        }

        return map[uuid];
    }

    public Entity[] SortEntitiesByStartTime(Entity[] array)
    {
        // Array.Sort would shuffle those that start together.
        array.OrderBy(static entity => entity.Number("time", "start")).ToArray().CopyTo(array, 0);
        return array;
    }

    public string GetCdnUrl(string path) => ApiUrl.UrlCombine(CdnRootUrl, path);

    private static string ToBase36(int number)
    {
        var text = "";
        do
        {
            text = Digits[number % Digits.Length] + text;
            number /= Digits.Length;
        }
        while (number > 0);

        return text;
    }
}
