using App.SpeechActivities.SpeechRecognition;
using Zerin.Engine;

namespace App.Activities.Speaking.Recording;

/// <summary>What a child has said, without the silence around it. It lives in memory alone.</summary>
/// <param name="Clip">As loud as all other voices.</param>
/// <param name="Scores">How well it was said.</param>
/// <param name="IsHeard">False when nobody has spoken.</param>
/// <param name="IsDead">Not even the room was heard. Some microphones are so silent between two words, others are switched off.</param>
public sealed record VoiceRecording(AudioClip Clip, SpeechScores Scores, bool IsHeard, bool IsDead)
{
    /// <summary>So long a child may think.</summary>
    public const int MostSeconds = 5;

    /// <summary>After something else, the right word has so long to begin. Whoever was simply wrong waits for it, too.</summary>
    public const int SecondsToGoOn = 2;

    // Who has begun late is not cut off in the middle of a word.
    private const int LongestSeconds = 7;
    private const double SecondsBetweenWords = 0.3;

    private const int SampleRate = 44100;
    private const double SecondsBefore = 0.2;
    private const double SecondsAfter = 0.25;
    private const float WantedPeak = 0.7f;
    private const float MostGain = 8;

    // A microphone that was pulled out says nothing any more, and its clip never gets full.
    private const double MostSecondsOfDeadness = LongestSeconds + 1;

    /// <summary>
    /// Listens until the child has spoken. It has <see cref="MostSeconds"/> to begin. "Um ..." is no answer yet, and a knock against
    /// the table none at all: where a pause follows something else, the right word may still come.
    /// </summary>
    /// <param name="patienceSeconds">How long a child may think within its answer.</param>
    /// <param name="judge">Hears at each pause all that was said.</param>
    /// <param name="showLevel">Hears in each step how loud the child is, from 0 to 1.</param>
    /// <param name="ct">Ends the recording; nobody is listened to after that.</param>
    /// <returns>Null where no microphone answers.</returns>
    public static async Task<VoiceRecording?> Take(double patienceSeconds, Func<AudioClip, Task<SpeechScores>> judge, Action<float> showLevel, CancellationToken ct)
    {
        var device = Microphone.Devices is [var first, ..] ? first : null;
        if (device is null || Microphone.Start(device, LongestSeconds, SampleRate) is not { } clip)
        {
            return null;
        }

        var (voice, heard, end) = (new SpokenPart(SampleRate), 0, Time.Now + MostSecondsOfDeadness);
        try
        {
            VoiceRecording recording;
            do
            {
                await HearUntil(HasPaused);
                if (heard == 0)
                {
                    return null;
                }

                var said = Cut(clip, heard, voice);
                recording = new(said, await judge(said), voice.HasBegun, voice.IsDead);
            }
            while (recording is { IsHeard: true, Scores.AccuracyScore: 0 } && await GoesOn());

            return recording;
        }
        finally
        {
            Microphone.End(device);
            showLevel(0);
        }

        bool IsOver() => heard >= LongestSeconds * SampleRate || Time.Now >= end;

        bool HasPaused() => voice.SecondsOfSilence >= patienceSeconds || IsOver() ||
                            (heard >= MostSeconds * SampleRate && (!voice.HasBegun || voice.SecondsOfSilence > SecondsBetweenWords));

        // Where it took long to judge, the next word may have been said meanwhile.
        async Task<bool> GoesOn()
        {
            var last = voice.Samples.End.Value;
            await HearUntil(() => HasMore() || IsOver() || voice.SecondsOfSilence >= SecondsToGoOn);
            return HasMore();

            bool HasMore() => voice.Samples.End.Value > last;
        }

        async Task HearUntil(Func<bool> isEnough)
        {
            while (!isEnough())
            {
                await Loop.NextFrame(ct);
                var samples = new float[Microphone.Position - heard];
                clip.ReadSamples(samples, heard);
                heard += samples.Length;
                voice.Hear(samples);
                showLevel(voice.Level);
            }
        }
    }

    /// <summary>The same in the voice of somebody smaller.</summary>
    public AudioClip Higher(float factor)
    {
        var samples = new float[(int)(Clip.Length * Clip.SampleRate)];
        Clip.ReadSamples(samples);
        return AudioClip.FromSamples("recording", samples, (int)(Clip.SampleRate * factor));
    }

    private static AudioClip Cut(AudioClip clip, int heard, SpokenPart voice)
    {
        var (first, length) = voice.Samples.GetOffsetAndLength(heard);
        var start = Math.Max(0, first - (int)(SecondsBefore * SampleRate));
        var samples = new float[Math.Min(heard, first + length + (int)(SecondsAfter * SampleRate)) - start];
        clip.ReadSamples(samples, start);
        if (voice.HasBegun)
        {
            var gain = MathF.Min(MostGain, WantedPeak / samples.Max(MathF.Abs));
            for (var i = 0; i < samples.Length; i++)
            {
                samples[i] *= gain;
            }
        }

        return AudioClip.FromSamples("recording", samples, SampleRate);
    }
}
