using App.Audio;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.UI.Audio;

/// <summary>
/// Says a line and ends when it has been said: <c>await Narrator.Say("voice_lets_go", ct)</c>. One line is heard at a
/// time: a newer one takes the place of the older, whose flow then goes on. So does a flow whose recording is missing.
/// Whoever speaks moves the <c>Mouth</c> of its figure.
/// </summary>
public static class Narrator
{
    public static bool IsSpeaking => Voice is { IsPlaying: true };

    private static AudioSource? Voice => GlobalContext.Context.Find<IAudioPlayer>()?.GetVoiceAudioSource();

    private static Turn Own => Game.Current.Single<Turn>();

    public static Task<bool> Say(string address, CancellationToken ct) => Say(address, Speakers.Narrator, ct);

    /// <param name="address">Of the recording.</param>
    /// <param name="speaker">One of <see cref="Speakers"/>.</param>
    /// <param name="ct">Breaks the line off.</param>
    /// <returns>Whether it was heard to its end.</returns>
    public static async Task<bool> Say(string address, string speaker, CancellationToken ct)
    {
        var turn = Own.Take();
        var recording = Assets.Load<AudioClip>(address);
        Own.Recordings.Add(recording);
        try
        {
            // A failed load is logged where it happens.
            return await recording.Wait().WaitAsync(ct) is { } clip && Own.Number == turn && await Say(clip, speaker, ct);
        }
        finally
        {
            recording.Release();
            Own.Recordings.Remove(recording);
        }
    }

    /// <summary>"Tap the green button!" Nobody goes on asking for what is pressed.</summary>
    public static async Task AskFor(PressNode button, string address, string speaker, CancellationToken ct)
    {
        using var asking = CancellationTokenSource.CreateLinkedTokenSource(ct);
        var isAsking = true;
        button.Clicked += Hush;
        try
        {
            await Say(address, speaker, asking.Token);
        }
        finally
        {
            isAsking = false;
            button.Clicked -= Hush;
        }

        // Another listener of the same click may have ended the question already.
        void Hush()
        {
            if (isAsking)
            {
                asking.Cancel();
            }
        }
    }

    public static Task<bool> Say(AudioClip clip, CancellationToken ct) => Say(clip, Speakers.Narrator, ct);

    /// <summary>For a recording that the caller holds already: it is heard in this very frame.</summary>
    public static async Task<bool> Say(AudioClip clip, string speaker, CancellationToken ct)
    {
        ct.ThrowIfCancellationRequested();
        var turn = Own.Take();
        if (GlobalContext.Context.Find<IAudioPlayer>() is not { } player)
        {
            return false;
        }

        (Own.Speaker, Own.Clip) = (speaker, clip);
        player.PlayVoice(clip);
        var voice = player.GetVoiceAudioSource();
        try
        {
            await Loop.Until(() => Own.Number != turn || voice.Clip != clip || !voice.IsPlaying, ct);
            return Own.Number == turn && voice.Clip == clip;
        }
        finally
        {
            if (ct.IsCancellationRequested && Own.Number == turn && voice.Clip == clip)
            {
                player.StopVoice();
            }
        }
    }

    /// <summary>Where somebody is silenced, a line whose recording is still on its way isn't said either.</summary>
    public static void DropWaiting() => Own.Take();

    /// <summary>How loud somebody speaks at this moment, from 0 to 1.</summary>
    public static float LoudnessOf(string speaker) =>
        Voice is { } voice && Own.Speaker == speaker && Own.Clip == voice.Clip ? voice.Loudness : 0;

    private sealed class Turn
    {
        // No flow comes to its end after the game has quit.
        public Turn() => Game.Current.Quitting += () => Recordings.ForEach(static recording => recording.Release());

        /// <summary>Of the lines that are said or wait for their sound.</summary>
        public List<AssetHandle<AudioClip>> Recordings { get; } = [];

        public int Number { get; private set; }

        public string Speaker { get; set; } = "";

        public AudioClip? Clip { get; set; }

        public int Take() => ++Number;
    }
}
