using Kivo.Server.Rpc;

namespace Kivo.Server.Pets;

/// <summary>The pets that wait for a child.</summary>
internal sealed class CatalogOperations(Lazy<PetPark> park)
{
    public void AddTo(Operations operations)
    {
        operations.Serve<IvPet.EnumerateStartingOptionsRequest, IvPet.EnumerateStartingOptionsResponse>(
            (call, _) => new() { Pets = { Describe(call).Where(static pet => pet.IsBaseOption) } });
        operations.Serve<IvPet.EnumerateRequest, IvPet.EnumerateResponse>((call, request) => new()
        {
            Pets = { Describe(call).Skip(request.Offset).Take(request.Limit) },
            Pagination = new IvPagination.Pagination { Limit = request.Limit, Offset = request.Offset, Total = park.Value.Kinds.Count },
        });
        operations.Serve<IvPet.GetRequest, IvPet.GetResponse>(
            (call, request) => Describe(call).FirstOrDefault(pet => pet.Id == request.Id) ?? throw new Refusal(400, "There is no such pet."));
    }

    /// <summary>
    /// The game shows and adopts the first color of a kind. Another one stands first each day, so that who comes back
    /// tomorrow finds new faces. On one day all kinds show the same place of their lists, which the content fills with
    /// different colors.
    /// </summary>
    private IEnumerable<IvPet.GetResponse> Describe(Call call)
    {
        var today = (int)(call.Now.ToUnixTimeSeconds() / (long)TimeSpan.FromDays(1).TotalSeconds);
        return park.Value.Kinds.Select(kind =>
        {
            var first = kind.Colors.Count == 0 ? 0 : today % kind.Colors.Count;
            return new IvPet.GetResponse
            {
                Id = kind.Id,
                InventoryType = "pet",
                Label = kind.Label,
                IsBaseOption = kind.IsFirst,
                Cost = kind.Cost,
                ColorOptions = { kind.Colors.Skip(first), kind.Colors.Take(first) },
            };
        });
    }
}
