using App.ZivOzaz.Scripts.Core.AnalyticsData;
using Kivo.Api;
using Zerin.State;

namespace App.ZivOzaz.Scripts.Core;

/// <summary>The pets that wait for a child, and their adoption.</summary>
public sealed class ZivOzazAdoptionModel(IApi api) : Model<ZivOzazAdoptionState>(new ZivOzazAdoptionState())
{
    private readonly ZivOzazApi _api = new(api);

    public Action<ZivOzazAdoptionAnalyticsData>? OnPetAdoption { get; set; }

    public Action<ZivOzazCurrencySinkAnalyticsData>? OnPetAdoptionCurrencySink { get; set; }

    public IReadOnlyList<IvPet.GetResponse> AvailablePets => State.AvailablePets;

    public async Task<IReadOnlyList<IvPet.GetResponse>> ListFirstTimeAvailablePets() => Keep((await _api.EnumerateStartingOptions())?.Pets);

    public async Task<IReadOnlyList<IvPet.GetResponse>> ListAvailablePets(int limit, int offset = 0) => Keep((await _api.EnumeratePets(limit, offset))?.Pets);

    public async Task AddPetToProfile(string profileUuid, string petId, string petName, string petColor)
    {
        var response = await _api.AddPetToProfile(profileUuid, petId, petName, petColor) ??
                       throw new InvalidOperationException("The adoption got no answer; the child can try again.");
        var (payment, pet) = (response.TransactionInfo ?? new(), response.PetInfo ?? new());
        OnPetAdoption?.Invoke(new(payment.TransactionUuid, pet.Id, response.ProfileInventoryUuid, pet.Label, petColor));

        // The first pet is a present.
        if (payment.TransactionUuid.Length > 0)
        {
            OnPetAdoptionCurrencySink?.Invoke(new(payment.TransactionUuid, "tickets", pet.Cost, payment.NewTicketTotal, "pet_park", "adoption"));
        }
    }

    /// <summary>A pet without a coat can't be shown.</summary>
    private IReadOnlyList<IvPet.GetResponse> Keep(IEnumerable<IvPet.GetResponse>? pets) => State.AvailablePets =
        [.. (pets ?? throw new InvalidOperationException("The list of pets got no answer.")).Where(static pet => pet.ColorOptions.Count > 0)];
}
