namespace Zerin.AudioServices.V1.Interfaces;

public interface ISoundBankResolver
{
    /// <summary>Loads a bank with all its recordings, so that none of its sounds comes late.</summary>
    /// <returns>Null where there is no such bank.</returns>
    Task<IRuntimeSoundBank?> GetSoundBank(string bankName, CancellationToken ct);
}
