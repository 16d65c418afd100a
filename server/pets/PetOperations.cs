using Kivo.Server.Accounts;
using Kivo.Server.Progress;
using Kivo.Server.Rpc;

namespace Kivo.Server.Pets;

/// <summary>Adoption and care. What costs tickets is charged once: the store gives a repeated call its first reply again.</summary>
internal sealed class PetOperations(Lazy<PetPark> park)
{
    private const int MostPets = 500;

    public void AddTo(Operations operations)
    {
        operations.Serve<PsPet.AddToProfileRequest, PsPet.AddToProfileResponse>(Adopt);
        operations.Serve<PsPet.EnumerateForProfileRequest, PsPet.EnumerateForProfileResponse>(Enumerate);
        operations.Serve<PsPet.InteractRequest, PsPet.InteractResponse>(Interact);
        operations.Serve<PsPet.GetActivePetRequest, PsPet.GetActivePetResponse>(GetActive);
        operations.Serve<PsPet.GetRequest, PsPet.GetResponse>((call, request) => new()
        {
            ProfileUuid = request.ProfileUuid,
            Pet = Describe(call, PetOf(call, request.ProfileUuid, request.ProfileInventoryUuid), request.SkipCheckForStatusDecrements),
        });
        operations.Serve<PsPet.SetActivePetRequest, PsPet.SetActivePetResponse>((call, request) =>
        {
            PetOf(call, request.ProfileUuid, request.ProfileInventoryUuid).Activate(call);
            return new() { ProfileUuid = request.ProfileUuid, PetInfo = Describe(call, PetOf(call, request.ProfileUuid, request.ProfileInventoryUuid)) };
        });
        operations.Serve<PsPet.UpdateNameRequest, PsPet.UpdateNameResponse>((call, request) =>
        {
            PetOf(call, request.ProfileUuid, request.ProfileInventoryUuid).Rename(call, Names.Shorten(request.Name));
            return new()
            {
                ProfileUuid = request.ProfileUuid,
                ProfileInventoryUuid = request.ProfileInventoryUuid,
                Details = Describe(call, PetOf(call, request.ProfileUuid, request.ProfileInventoryUuid)).Details,
            };
        });
    }

    private static Pet PetOf(Call call, string child, string pet) => Pet.Of(call, Profile.Of(call, child).Uuid, pet);

    /// <summary>
    /// These lessons may not know its kind or its coat: it comes from a newer game, or they were damaged. Then the child sees it as
    /// one that they have, and not all such pets as the same one. It stays what it is.
    /// </summary>
    private PsInventory.ProfileInventoryItem Describe(Call call, Pet pet, bool staysAsItWas = false)
    {
        var kinds = park.Value.Kinds;
        if (kinds.Count > 0)
        {
            var kind = kinds.FirstOrDefault(kind => kind.Label == pet.Kind) ?? kinds[pet.Uuid.Sum(static letter => letter) % kinds.Count];
            pet = pet with { Kind = kind.Label, Color = kind.Colors.Contains(pet.Color) ? pet.Color : kind.Colors.FirstOrDefault(pet.Color) };
        }

        return pet.Describe(call, staysAsItWas);
    }

    /// <summary>The first pet is a present.</summary>
    private PsPet.AddToProfileResponse Adopt(Call call, PsPet.AddToProfileRequest request)
    {
        var child = Profile.Of(call, request.ProfileUuid);
        var kind = park.Value.Kinds.FirstOrDefault(kind => kind.Id == request.InventoryId) ?? throw new Refusal(400, "There is no such pet.");
        var pets = Pet.AllOf(call, child.Uuid).Count;
        if (pets >= MostPets)
        {
            throw Refusal.TooMuch($"A child has up to {MostPets} pets.");
        }

        var isFirst = pets == 0;
        var payment = isFirst ? Purse.Describe(call, child.Uuid, "") : Pay(call, child.Uuid, kind.Cost);
        var pet = Pet.Add(call, child.Uuid, kind.Label, kind.Colors.Contains(request.Color) ? request.Color : kind.Colors[0], Names.Shorten(request.Name));

        // The game sets this, too. But a child whose game is switched off in between must not begin again.
        child.Details.HasCompletedPetParkFtue = true;
        call.Data.Do($"UPDATE profiles SET details = {child.Details} WHERE uuid = {child.Uuid}");
        return new()
        {
            ProfileUuid = child.Uuid,
            ProfileInventoryUuid = pet,
            TransactionInfo = payment,
            PetInfo = new PsInventory.InventoryItem
            {
                Id = kind.Id,
                InventoryType = "pet",
                Label = kind.Label,
                IsBaseOption = kind.IsFirst,
                Cost = kind.Cost,
                ColorOptions = { kind.Colors },
            },
        };
    }

    private PsPet.EnumerateForProfileResponse Enumerate(Call call, PsPet.EnumerateForProfileRequest request)
    {
        var child = Profile.Of(call, request.ProfileUuid).Uuid;
        var pets = Pet.AllOf(call, child);
        return new()
        {
            ProfileUuid = child,
            Pets = { pets.Skip(request.Offset).Take(request.Limit).Select(pet => Describe(call, pet, request.SkipCheckForStatusDecrements)) },
            Pagination = new PsPagination.Pagination { Limit = request.Limit, Offset = request.Offset, Total = pets.Count },
            InteractionCosts = park.Value.Care,
        };
    }

    private PsPet.InteractResponse Interact(Call call, PsPet.InteractRequest request)
    {
        var pet = PetOf(call, request.ProfileUuid, request.ProfileInventoryUuid);
        var payment = Pay(call, pet.Profile, park.Value.CostOf(request.InteractionType));
        pet.Satisfy(call, request.InteractionType);
        return new() { ProfileUuid = pet.Profile, TransactionInfo = payment, PetInfo = Describe(call, pet) };
    }

    /// <summary>The refusal's number is one that the game knows: it goes on without a pet of the child's own.</summary>
    private PsPet.GetActivePetResponse GetActive(Call call, PsPet.GetActivePetRequest request)
    {
        var child = Profile.Of(call, request.ProfileUuid).Uuid;
        var pet = Pet.AllOf(call, child).Find(static pet => pet.IsActive) ?? throw new Refusal(118106, "The child has no pet.");
        return new() { ProfileUuid = child, Pet = Describe(call, pet, request.SkipCheckForStatusDecrements) };
    }

    private static PsTicketsTransaction.TransactionInfo Pay(Call call, string child, int cost)
    {
        if (Purse.BalanceOf(call, child) < cost)
        {
            throw new Refusal(118107, "There are not enough tickets.");
        }

        call.Data.Do($"UPDATE profiles SET tickets = tickets - {cost} WHERE uuid = {child}");
        var payment = Purse.Describe(call, child, Guid.NewGuid().ToString());
        payment.AmountSpent = cost;
        return payment;
    }
}
