using App.Utilities;
using Google.Protobuf;
using Kivo.Api;

namespace App.Hamster.Scripts.Core;

/// <summary>The hamsters' part of the profile service. A mistake there never stops a game, so a failed call gives nothing.</summary>
public sealed class HamsterApi(IApi api)
{
    public Task<PsHamster.InitializeResponse?> Initialize(string profileUuid) =>
        Request<PsHamster.InitializeResponse>("hamster_initialize", new PsHamster.InitializeRequest { ProfileUuid = profileUuid });

    public Task CompleteOnboarding(string profileUuid) =>
        Request<PsHamster.CompleteOnboardingResponse>("hamster_complete_onboarding", new PsHamster.CompleteOnboardingRequest { ProfileUuid = profileUuid });

    public Task<PsHamster.SetActiveHamsterResponse?> SetActiveHamster(string profileUuid, string hamsterUuid) => Request<PsHamster.SetActiveHamsterResponse>(
        "hamster_set_active", new PsHamster.SetActiveHamsterRequest { ProfileUuid = profileUuid, ProfileInventoryUuid = hamsterUuid });

    public Task<PsHamster.SaveNameResponse?> SetHamsterName(string profileUuid, string hamsterUuid, string name) => Request<PsHamster.SaveNameResponse>(
        "hamster_set_name", new PsHamster.SaveNameRequest { ProfileUuid = profileUuid, ProfileInventoryUuid = hamsterUuid, Name = name });

    public Task<PsHamster.CompleteMazeResponse?> CompleteMaze(string profileUuid) =>
        Request<PsHamster.CompleteMazeResponse>("hamster_complete_maze", new PsHamster.CompleteMazeRequest { ProfileUuid = profileUuid });

    private async Task<T?> Request<T>(string key, IMessage message) where T : class, IMessage<T>, new()
    {
        try
        {
            // Mazes can be played without any answer.
            return await api.RequestProtobuf<T>(key, message.ToByteArray(), isCritical: false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error(e);
            return null;
        }
    }
}
