/*
 * Loads the bank's table first and then the recordings it names, and hands both to a
 * RuntimeSoundBank, which releases the recordings when it is disposed.
 */
using App.CoreServices.Config;
using App.Services.Content;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.Engine;

namespace Zerin.AudioServices.V1.Core;

/// <summary>Finds banks and their recordings among the game's assets.</summary>
public sealed class SoundBankResolver(ISoundFactory soundFactory) : ISoundBankResolver
{
    public async Task<IRuntimeSoundBank?> GetSoundBank(string bankName, CancellationToken ct)
    {
        SoundBank bank;
        try
        {
            // Cancelling ends only the wait, not the loading itself.
            bank = await new AddressableLoadStrategy<SoundBank>(new FixedKeyResolutionStrategy(bankName)).LoadAsync().WaitAsync(ct);
        }
        catch (InvalidOperationException)
        {
            return null; // The log says why.
        }

        var clips = new LoadedAssets();
        try
        {
            // Sounds may share a recording, so each address is asked for once.
            await clips.LoadAll<AudioClip>(bank.AudioClips.Distinct(), ct);
        }
        catch (OperationCanceledException)
        {
            // No bank holds the clips yet, so whatever was loaded is released here.
            clips.Release();
            throw;
        }

        return new RuntimeSoundBank(bank, clips, soundFactory);
    }
}
