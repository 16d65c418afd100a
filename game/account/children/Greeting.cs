using App.Audio;
using App.Loading;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.Account;

/// <summary>Says aloud what a screen asks, for children who can't read it, over quiet music.</summary>
internal sealed class Greeting : Component
{
    private const string Music = "book_music";

    private AssetHandle<AudioClip> _music;

    public required string Voice { get; init; }

    public required RoundButton Again { get; init; }

    protected override void OnCreate()
    {
        _music = Assets.Load<AudioClip>(Music);
        Again.Clicked += () => Loop.Forget(Narrator.Say(Voice, Token));
    }

    protected override void OnEnable() => Loop.Forget(Speak(Token));

    protected override void OnDestroy() => _music.Release();

    private async Task Speak(CancellationToken ct)
    {
        var context = GlobalContext.Context;
        await Loop.Until(() => context.Find<ILoadingScreen>() is not { } loading || !loading.IsFullLayoutUp(), ct);
        var music = await _music.Wait().WaitAsync(ct);
        if (IsActive && context.Find<IAudioPlayer>() is { } player)
        {
            player.PlayBGM(music, loop: true);
            await Narrator.Say(Voice, ct);
        }
    }
}
