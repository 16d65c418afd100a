using App.Celebration;
using App.UI.Kit;
using Zerin.Engine;

namespace App.SongPlayer;

/// <summary>
/// A friend who takes a step on every beat of a song and sings along. When the song stands still, so does the friend. At a
/// touch it jumps and plays its instrument, so that a child can play along.
/// </summary>
internal sealed class Dancer : Component, IPointerDown, IPointerClick
{
    private const string Dance = "dance";
    private const int StepsOfDance = 4;
    private const int MouthTrack = 2;
    private const float MouthClosesSeconds = 0.42f;
    private const float JumpHeight = 64;
    private const float JumpSeconds = 0.13f;

    private SkeletonEntry? _dance;
    private SkeletonEntry? _mouth;

    public required AudioClip Song { get; init; }

    public required Skeleton Figure { get; init; }

    /// <summary>The sound of its instrument, which fits every tune.</summary>
    public required string Instrument { get; init; }

    /// <summary>Friends beside each other don't all dance alike.</summary>
    public int StepsAhead { get; init; }

    public void OnPointerDown(PointerEvent e)
    {
        UiSounds.Play(Instrument);
        var body = (UiNode)Node; // On a canvas, like everything of a song.
        body.SlideYTo(JumpHeight, JumpSeconds).Eased(Ease.QuadOut)
            .OnComplete(() => body.SlideYTo(0, JumpSeconds * 1.4f).Eased(Ease.QuadIn).OnComplete(() => body.Punch(new(0.08f, -0.1f), 0.25f)));
        body.Children.Add(Sparkles.Burst(body.Box.Size));
    }

    /// <summary>The bar behind isn't meant.</summary>
    public void OnPointerClick(PointerEvent e) { }

    public void MoveTo(float seconds)
    {
        var beat = Moments.LastAt(Song.Beats, seconds, static beat => beat);
        if (beat < 0 || beat == Song.Beats.Count - 1)
        {
            _dance = null;
            Figure.MakeCurrent(beat < 0 ? "idle" : "wave");
        }
        else
        {
            var share = (seconds - Song.Beats[beat]) / (Song.Beats[beat + 1] - Song.Beats[beat]);
            _dance ??= Still(0, Dance);
            _dance.Time = (((beat + StepsAhead) % StepsOfDance) + share) / StepsOfDance * _dance.Duration;
        }

        var word = Moments.LastAt(Song.Words, seconds, static word => word.Second);
        var open = word < 0 ? 0 : MathF.Max(0, 1 - ((seconds - Song.Words[word].Second) / MouthClosesSeconds));
        _mouth ??= Still(MouthTrack, "talk");
        _mouth.Time = open * _mouth.Duration;
    }

    private SkeletonEntry Still(int track, string animation)
    {
        var entry = Figure.Set(track, animation, loop: true);
        entry.TimeScale = 0;
        return entry;
    }
}
