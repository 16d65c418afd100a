using System.Globalization;
using App.ZivOzaz.Scripts.Core.AnalyticsData;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.ZivOzaz.Scripts.Core;

/// <summary>
/// The pets of a child, which of them is seen, how they feel and what their care costs. Whether there are enough tickets is
/// asked before; the server charges them and tells what is left.
/// </summary>
public sealed class ZivOzazModel(IApi api) : Model<ZivOzazState>(new ZivOzazState())
{
    private const int Green = 2;
    private const int Yellow = 1;
    private const int Red = 0;
    private const int AllPets = 9999;
    private const string Tickets = "tickets";
    private const string Place = "pet_park";

    private readonly ZivOzazApi _api = new(api);

    public delegate void ActivePetMoodUpdatedDelegate(PsInventory.ProfileInventoryDetails petDetails);

    public delegate Task ActivePetGraphicUpdatedDelegate(PsInventory.ProfileInventoryItem pet);

    public delegate void ActivePetNameUpdatedDelegate(string newName);

    public delegate void TicketCountUpdatedDelegate(int ticketCount);

    public delegate void InteractionCostChangedDelegate();

    public delegate void OwnedPetCountChangedDelegate(int count);

    public event ActivePetMoodUpdatedDelegate? OnUpdateActivePetMoods;

    /// <summary>The pet to be drawn. The model waits until it stands there.</summary>
    public event ActivePetGraphicUpdatedDelegate? OnUpdateActivePetGraphic;

    public event ActivePetNameUpdatedDelegate? OnUpdateActivePetName;

    public event TicketCountUpdatedDelegate? OnUpdateTicketCount;

    public event InteractionCostChangedDelegate? OnUpdateInteractionCost;

    public event OwnedPetCountChangedDelegate? OnOwnedPetCountChanged;

    public Action<ZivOzazInteractionAnalyticsData>? OnPetInteraction { get; set; }

    public Action<ZivOzazCurrencySinkAnalyticsData>? OnPetInteractionCurrencySink { get; set; }

    public PsInventory.ProfileInventoryItem CurrentlyVisiblePet => State.OwnedPets[State.CurrentlyVisiblePetIndex];

    public int OwnedPetCount => State.OwnedPets.Count;

    public IReadOnlyList<PsInventory.ProfileInventoryItem> OwnedPets => State.OwnedPets;

    public int InteractionCostFood => State.InteractionCostFood;

    public int InteractionCostWater => State.InteractionCostWater;

    public int InteractionCostClean => State.InteractionCostClean;

    public int InteractionCostPlay => State.InteractionCostPlay;

    /// <summary>Fails without an answer, and everything stays as it was: a child has its pets also when nobody can read them.</summary>
    public async Task GetOwnedPets(string profileUuid, int limit, int offset = 0, bool updatePetGraphic = true)
    {
        var response = await _api.EnumeratePetsOwnedByProfile(profileUuid, limit, offset) ?? throw Unanswered("The child's list of pets");
        var costs = response.InteractionCosts ?? new PsPet.InteractionCosts();
        State.OwnedPets = [.. response.Pets];
        State.CurrentlyVisiblePetIndex = 0;
        State.TotalPets = response.Pagination?.Total ?? response.Pets.Count;
        (State.InteractionCostFood, State.InteractionCostWater) = (costs.FoodStatus, costs.WaterStatus);
        (State.InteractionCostClean, State.InteractionCostPlay) = (costs.CleanStatus, costs.PlayStatus);
        if (updatePetGraphic && OwnedPetCount > 0)
        {
            await UpdateGraphic();
        }

        OnUpdateInteractionCost?.Invoke();
        if (OwnedPetCount > 0)
        {
            OnUpdateActivePetMoods?.Invoke(DetailsOf(CurrentlyVisiblePet));
        }

        OnOwnedPetCountChanged?.Invoke(OwnedPetCount);
        NotifyListeners();
    }

    public Task ShowFirstPetInList() => Show(0);

    /// <summary>Ends before the new list has come.</summary>
    public async Task AddPet(string profileUuid, string petId, string name, string color)
    {
        var response = await _api.AddPetToProfile(profileUuid, petId, name, color) ?? throw Unanswered("The adoption");
        if (response.TransactionInfo is { } payment)
        {
            OnUpdateTicketCount?.Invoke(payment.NewTicketTotal);
        }

        Loop.Forget(GetOwnedPets(profileUuid, AllPets, 0, updatePetGraphic: false));
    }

    public async Task ChangePetName(string newName, string profileInventoryUuid, string profileUuid)
    {
        var response = await _api.ChangePetName(newName, profileInventoryUuid, profileUuid) ?? throw Unanswered("The new name");
        if (FindOwnedPetIndex(response.ProfileInventoryUuid) is >= 0 and var index)
        {
            DetailsOf(OwnedPets[index]).Name = response.Details?.Name ?? newName;
            if (index == State.CurrentlyVisiblePetIndex)
            {
                OnUpdateActivePetName?.Invoke(newName);
            }
        }
    }

    public Task ChangeActivePetName(string newName, string profileUuid) =>
        ChangePetName(newName, CurrentlyVisiblePet.ProfileInventoryUuid, profileUuid);

    public Task GiveFood(string profileUuid, string profileInventoryUuid) =>
        Care(profileUuid, profileInventoryUuid, PsPet.InteractionType.FoodStatus, "feed");

    public Task GiveWater(string profileUuid, string profileInventoryUuid) =>
        Care(profileUuid, profileInventoryUuid, PsPet.InteractionType.WaterStatus, "water");

    public Task PlayWithPet(string profileUuid, string profileInventoryUuid) =>
        Care(profileUuid, profileInventoryUuid, PsPet.InteractionType.PlayStatus, "play");

    public Task WashPet(string profileUuid, string profileInventoryUuid) =>
        Care(profileUuid, profileInventoryUuid, PsPet.InteractionType.CleanStatus, "wash");

    /// <summary>-1 for a pet that isn't the child's.</summary>
    public int FindOwnedPetIndex(string profileInventoryUuid) =>
        OwnedPets.ToList().FindIndex(pet => pet.ProfileInventoryUuid == profileInventoryUuid);

    public async Task<List<IvPet.GetResponse>> ListAvailablePets(int limit, int offset = 0) =>
        [.. (await _api.EnumeratePets(limit, offset) ?? throw Unanswered("The list of pets")).Pets];

    public void DisplayNextPet() => Loop.Forget(ShowNeighbour(1));

    public void DisplayPreviousPet() => Loop.Forget(ShowNeighbour(-1));

    public void DisplayPetFromIndex(int index)
    {
        if (index >= 0 && index < OwnedPetCount)
        {
            State.CurrentlyVisiblePetIndex = index;
        }

        Loop.Forget(UpdateGraphic());
        TellOfVisiblePet();
    }

    /// <summary>From 0 for happy to 3 for sad.</summary>
    public int DeterminePetMood(PsInventory.ProfileInventoryItem pet)
    {
        var details = DetailsOf(pet);
        int[] statuses = [Read(details.FoodStatus), Read(details.WaterStatus), Read(details.PlayStatus), Read(details.CleanStatus)];
        var (neglected, sum) = (statuses.Count(static status => status == Red), statuses.Sum());
        return statuses.All(static status => status == Green) ? 0
            : sum == 0 ? 3
            : neglected % 2 == 1 ? 1
            : sum == 4 * Yellow || neglected >= 2 ? 2
            : 1;
    }

    public int DetermineCurrentPetMood() => DeterminePetMood(CurrentlyVisiblePet);

    // What can't be read counts as a need, as its face shows it.
    private static int Read(string status) => int.TryParse(status, NumberStyles.None, CultureInfo.InvariantCulture, out var value) ? value : Red;

    private static PsInventory.ProfileInventoryDetails DetailsOf(PsInventory.ProfileInventoryItem pet) => pet.Details ??= new();

    private static InvalidOperationException Unanswered(string what) => new($"{what} got no answer; everything stays as it was.");

    private async Task Care(string profileUuid, string profileInventoryUuid, PsPet.InteractionType type, string word)
    {
        var response = await _api.InteractWithPet(profileUuid, type, profileInventoryUuid) ?? throw Unanswered($"The care '{word}'");
        var (payment, pet) = (response.TransactionInfo ?? new(), response.PetInfo ?? new());
        if (FindOwnedPetIndex(profileInventoryUuid) is >= 0 and var index)
        {
            OwnedPets[index].Details = DetailsOf(pet);
        }

        OnPetInteraction?.Invoke(new(pet.InventoryId, pet.ProfileInventoryUuid, word));
        OnPetInteractionCurrencySink?.Invoke(new(payment.TransactionUuid, Tickets, payment.AmountSpent, payment.NewTicketTotal, Place, "interaction"));
        OnUpdateActivePetMoods?.Invoke(DetailsOf(pet));
        if (response.TransactionInfo is not null)
        {
            OnUpdateTicketCount?.Invoke(payment.NewTicketTotal);
        }
    }

    /// <summary>When the other pet can't be shown, care goes on to the one that is still seen.</summary>
    private async Task ShowNeighbour(int step)
    {
        var before = State.CurrentlyVisiblePetIndex;
        try
        {
            await Show((before + step + OwnedPetCount) % OwnedPetCount);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            State.CurrentlyVisiblePetIndex = before;
            throw;
        }
    }

    private async Task Show(int index)
    {
        if (OwnedPetCount > 0)
        {
            State.CurrentlyVisiblePetIndex = index;
            await UpdateGraphic();
            TellOfVisiblePet();
        }
    }

    private Task UpdateGraphic() => OwnedPetCount > 0 ? OnUpdateActivePetGraphic?.Invoke(CurrentlyVisiblePet) ?? Task.CompletedTask : Task.CompletedTask;

    private void TellOfVisiblePet()
    {
        if (OwnedPetCount > 0)
        {
            OnUpdateActivePetMoods?.Invoke(DetailsOf(CurrentlyVisiblePet));
            OnUpdateActivePetName?.Invoke(DetailsOf(CurrentlyVisiblePet).Name);
        }
    }
}
