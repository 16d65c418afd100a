using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Core;

/// <summary>Asks for the child's own pet.</summary>
public sealed class SequencingBitesBootstrapper(IApi api, string profileUuid)
{
    private const int AllPets = 999;

    /// <summary>Null for a child that has none.</summary>
    public async Task<PsPet.GetActivePetResponse?> GetCurrentUserActivePet()
    {
        try
        {
            return await api.RequestProtobuf<PsPet.GetActivePetResponse>("pet_get_active", new PsPet.GetActivePetRequest { ProfileUuid = profileUuid }.ToByteArray());
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Info($"User does not have an active pet {e.Message}");
            return null;
        }
    }

    public Task<IvPet.EnumerateResponse> EnumeratePets(int limit, int offset) =>
        api.RequestProtobuf<IvPet.EnumerateResponse>("pet_enumerate", new IvPet.EnumerateRequest { Limit = limit, Offset = offset }.ToByteArray());

    /// <summary>The child's own pet waits at the machine. Where it has none, or of a kind that is gone, the game's pet does.</summary>
    public async Task GetUserPetInfo(SequencingBitesDataModel model)
    {
        if (await GetCurrentUserActivePet() is { Pet: { Details: { } details } pet }
            && (await EnumeratePets(AllPets, 0)).Pets.Any(kind => kind.Label == pet.InventoryLabel))
        {
            model.UpdatePetInfo(pet.InventoryLabel, details.Color);
        }
    }
}
