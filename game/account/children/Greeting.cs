using App.Audio;
using App.Loading;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Children;

/// <summary>Says aloud what a screen asks, for children who can't read it, over quiet music, and once more to one that rests.</summary>
public sealed class Greeting : Component
{
    private const string Music = "book_music";
    private const float RestSeconds = 12;

    private AssetHandle<AudioClip> _music;
    private Reminder? _reminder;
    private string _readKey = "";

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    /// <summary>What is asked now: some screens go on to another question.</summary>
    public required string Voice { get; set; }

    /// <summary>Reads what is heard, where the question can change.</summary>
    public Text? Title { get; init; }

    /// <summary>Key of the question's text.</summary>
    public string TitleKey { get; set; } = "";

    public required RoundButton Again { get; init; }

    /// <summary>For a child that is just answering: nobody asks it for the next thing before it rests.</summary>
    public void PutOff() => _reminder?.Restart();

    /// <summary>Who goes on to the next question by itself finds it asked.</summary>
    public void GoOn()
    {
        if (_readKey != TitleKey)
        {
            PutOff();
            SayAgain();
        }
    }

    protected override void OnCreate()
    {
        _music = Assets.Load<AudioClip>(Music);
        Again.Clicked += SayAgain;
        _reminder = Node.Add(new Reminder { Seconds = RestSeconds, Say = SayAgain, IsBusy = static () => Popup.IsAnyOpen });
    }

    protected override void OnEnable() => Loop.Forget(Speak(Token));

    protected override void OnDestroy() => _music.Release();

    private void SayAgain() => Loop.Forget(Ask(Token));

    private Task Ask(CancellationToken ct)
    {
        Title?.Key = _readKey = TitleKey;
        return Narrator.Say(Voice, ct);
    }

    private async Task Speak(CancellationToken ct)
    {
        await Loop.Until(() => !LoadingScreen.IsFullLayoutUp(), ct);
        var music = await _music.Wait().WaitAsync(ct);
        if (IsActive)
        {
            AudioPlayer.PlayBGM(music, loop: true);
            await Ask(ct);
        }
    }
}
