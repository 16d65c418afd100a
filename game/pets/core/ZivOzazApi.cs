using App.Account;
using App.Utilities;
using Google.Protobuf;
using Kivo.Api;

namespace App.ZivOzaz.Scripts.Core;

/// <summary>
/// The pet park's way to the web services. A call that fails gives no response; unless its caller handles that, the error handler
/// has heard of it by then.
/// </summary>
public readonly struct ZivOzazApi(IApi api)
{
    private readonly IApi _api = api;

    public Task<IvPet.EnumerateStartingOptionsResponse?> EnumerateStartingOptions() =>
        Ask<IvPet.EnumerateStartingOptionsResponse>(_api, "pet_enumerate_starting_options", null);

    public Task<IvPet.EnumerateResponse?> EnumeratePets(int limit, int offset) =>
        Ask<IvPet.EnumerateResponse>(_api, "pet_enumerate", new IvPet.EnumerateRequest { Limit = limit, Offset = offset });

    public Task<PsPet.AddToProfileResponse?> AddPetToProfile(string profileUuid, string inventoryId, string name, string color) =>
        Ask<PsPet.AddToProfileResponse>(_api, "pet_add_to_profile", new PsPet.AddToProfileRequest
        {
            ProfileUuid = profileUuid,
            InventoryId = inventoryId,
            Name = name,
            Color = color,
        });

    /// <summary>Nobody has to close the game for it: without an answer the child is led back, and told so.</summary>
    public Task<PsPet.EnumerateForProfileResponse?> EnumeratePetsOwnedByProfile(string profileUuid, int limit, int offset) =>
        Ask<PsPet.EnumerateForProfileResponse>(
            _api,
            "pet_enumerate_for_profile",
            new PsPet.EnumerateForProfileRequest
            {
                ProfileUuid = profileUuid,
                Limit = limit,
                Offset = offset,
            },
            isHandled: true);

    public Task<PsPet.UpdateNameResponse?> ChangePetName(string newName, string profileInventoryUuid, string profileUuid) =>
        Ask<PsPet.UpdateNameResponse>(_api, "pet_update_name", new PsPet.UpdateNameRequest
        {
            Name = newName,
            ProfileInventoryUuid = profileInventoryUuid,
            ProfileUuid = profileUuid,
        });

    public Task<PsPet.InteractResponse?> InteractWithPet(string profileUuid, PsPet.InteractionType interactionType, string profileInventoryUuid) =>
        Ask<PsPet.InteractResponse>(_api, "pet_interact", new PsPet.InteractRequest
        {
            ProfileUuid = profileUuid,
            InteractionType = interactionType,
            ProfileInventoryUuid = profileInventoryUuid,
        });

    /// <summary>Remembers that the child knows the pet park.</summary>
    public Task CompleteFtue(string profileUuid, ProfileModel model) =>
        model.UpdateProfile(profileUuid, -1, new PsProfile.ProfileDetails { HasCompletedPetParkFtue = true });

    private static async Task<T?> Ask<T>(IApi api, string endpoint, IMessage? request, bool isHandled = false) where T : class, IMessage<T>, new()
    {
        try
        {
            return await api.RequestProtobuf<T>(
                endpoint, request?.ToByteArray() ?? Arguments.Empty, RequestArgs.Usual with { HandlesRefusal = isHandled }, isCritical: !isHandled);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error(e);
            return null;
        }
    }
}
