using Kivo.Rules;
using Zerin.AudioServices.V1.Core;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.Engine;

namespace App.Activities.Books.Narration;

/// <summary>Paper and boards. No page turns with quite the sound of the one before, and a cover is heavier than a page.</summary>
public sealed class BookSounds : IDisposable
{
    public const string Page = "page";
    public const string Cover = "cover";

    /// <summary>Of a thing that is tickled.</summary>
    public const string Joy = "joy";

    private const string Bank = "book_sounds";

    private readonly CancellationTokenSource _life = new();
    private IRuntimeSoundBank? _bank;

    public BookSounds(ISoundBankResolver banks) => Loop.Forget(Load(banks, _life.Token));

    public static void Register() => Assets.Register(Bank, new SoundBank(Bank,
    [
        Once(Page, OwnEffects.PageTurn) with { PitchMin = 0.92f, PitchMax = 1.1f, VolumeMin = 0.8f },
        Once(Cover, OwnEffects.PageTurn) with { PitchMin = 0.68f, PitchMax = 0.74f },
        Once(Joy, OwnEffects.Laugh, OwnEffects.Joy) with { PitchMin = 1, PitchMax = 1.25f, VolumeMin = 0.7f, VolumeMax = 0.7f },
    ]));

    public void Play(string name) => _bank?.GetSound(name)?.Play();

    public void Dispose()
    {
        _life.Cancel();
        _life.Dispose();
        _bank?.Dispose();
    }

    private async Task Load(ISoundBankResolver banks, CancellationToken ct) => _bank = await banks.GetSoundBank(Bank, ct);

    private static SoundConfig Once(string name, params string[] clips) => new()
    {
        SoundName = name,
        AudioClips = clips,
        ClipPlayOrder = AudioClipPlayOrder.RandomExhaustive,
        OverlapType = AudioOverlapType.CreateNew,
        DestroyOnComplete = true,
        OutputChannel = AudioOutputChannel.SoundEffects,
    };
}
