using Kivo.Rules;

namespace ContentPack.Rules;

/// <summary>
/// Each picture, sound and film that an activity names stands in one of its own catalogs or in one that is always there.
/// What is named by its place is a file of the pack.
/// </summary>
public sealed class AddressesLeadSomewhere : IRule
{
    public IEnumerable<Fault> Check(FinishedPack pack) => pack.Activities.Keys.AsParallel().AsOrdered().SelectMany(id => Check(pack, id));

    private static IEnumerable<Fault> Check(FinishedPack pack, int id)
    {
        var file = $"activities/{id}.json";
        var catalogs = pack.CatalogsOf(id).ToArray();
        if (catalogs.FirstOrDefault(catalog => !pack.Has(catalog)) is { } missing)
        {
            yield return new(file, "catalog_paths", $"there is no file {missing}");
            yield break;
        }

        var own = catalogs.SelectMany(pack.AddressesIn).ToHashSet();
        if (catalogs.Any(pack.IsUnread))
        {
            yield break; // It is named itself, and nobody knows what it lists.
        }

        foreach (var (entry, address, _) in pack.Contents[id] is { } content ? NamedAssets.Of(content) : [])
        {
            var isPlace = address.StartsWith('/');
            var isThere = isPlace ? pack.Has(FinishedPack.PlaceOf(address)) : own.Contains(address) || pack.Shared.Contains(address);
            if (!isThere)
            {
                yield return new(file, $"content.{entry}", isPlace ? $"there is no file {address}" : $"no catalog has '{address}'");
            }
        }
    }
}
