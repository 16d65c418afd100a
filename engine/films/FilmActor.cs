using System.Numerics;

namespace Zerin.Engine;

/// <summary>A figure or a picture on the stage of a film. Where and how it is follows from the time alone.</summary>
internal sealed class FilmActor
{
    private const string Rest = "idle";
    private const string Blink = "blink";
    private const string Talk = "talk";
    private const float BlendSeconds = 0.14f;
    private const float LoudestVoice = 0.25f;

    private readonly SkeletonPose? _pose;
    private readonly (float[] Turns, Vector2[] Moves, Vector2[] Scales) _before = ([], [], []);
    private Rest _rest;

    public FilmActor(SkeletonData? figure)
    {
        Figure = figure;
        if (figure is not null)
        {
            _pose = new(figure);
            _before = (new float[_pose.Turns.Length], new Vector2[_pose.Moves.Length], new Vector2[_pose.Scales.Length]);
        }
    }

    public string Name { get; init; } = "";
    public SkeletonData? Figure { get; }
    public Sprite? Picture { get; init; }

    /// <summary>A part of the figure that it has given away.</summary>
    public string? Without { get; init; }

    /// <summary>Colours all of it: a dark one leaves little more than its shape.</summary>
    public required Colour Tint { get; init; }

    /// <summary>What it does from which second on. What doesn't loop is followed by its rest.</summary>
    public required IReadOnlyList<(float At, string Animation, bool Loops)> Clips { get; init; }

    /// <summary>Where its feet are, from the middle of the lower edge.</summary>
    public required Keys<Vector2> Moves { get; init; }
    public required Keys<Vector2> Scales { get; init; }
    public required Keys<float> Turns { get; init; }

    /// <summary>When the narrator speaks with its voice.</summary>
    public required IReadOnlyList<(float From, float To)> Spoken { get; init; }

    /// <summary>The ground on which its shadow lies; null for what has none.</summary>
    public required float? Ground { get; init; }
    public required float ShadowWidth { get; init; }

    public Vector2 Place { get; private set; }
    public Vector2 Scale { get; private set; }

    private float Turn { get; set; }

    /// <param name="time">In seconds.</param>
    /// <param name="voice">How loud it speaks now.</param>
    public void MoveTo(float time, float voice)
    {
        Place = Moves.At(time);
        Scale = Scales.IsEmpty ? Vector2.One : Scales.At(time);
        Turn = Turns.IsEmpty ? 0 : Turns.At(time);
        if (_pose is not null)
        {
            Strike(_pose, time, voice);
        }
    }

    public void Paint(Painter painter, in Matrix3x2 toBox)
    {
        if (Scale.X == 0 || Scale.Y == 0)
        {
            return;
        }

        var place = Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Turn * MathF.PI / 180) * Matrix3x2.CreateTranslation(Place) * toBox;
        _pose?.Paint(painter, place);
        if (Picture is not null)
        {
            painter.Draw(Picture, place, Tint, _rest.IsStillAt(place));
        }
    }

    private void Strike(SkeletonPose pose, float time, float voice)
    {
        var now = Clips.Count - 1;
        while (now > 0 && Clips[now].At > time)
        {
            now--;
        }

        pose.BonesToSetup();
        pose.SlotsToSetup();
        var since = time - (now >= 0 ? Clips[now].At : 0);
        if (now > 0 && since < BlendSeconds)
        {
            Apply(pose, now - 1, time);
            pose.Turns.CopyTo(_before.Turns, 0);
            pose.Moves.CopyTo(_before.Moves, 0);
            pose.Scales.CopyTo(_before.Scales, 0);
            pose.BonesToSetup();
            pose.SlotsToSetup();
            Apply(pose, now, time);
            Blend(pose, since / BlendSeconds);
        }
        else
        {
            Apply(pose, now, time);
        }

        Apply(pose, Blink, time, loops: true);
        if (voice > 0 && pose.FindAnimation(Talk) is { } talk)
        {
            Apply(pose, Talk, Math.Min(1, voice / LoudestVoice) * talk.Seconds, loops: false);
        }

        if (Without is not null)
        {
            pose.Hide(Without);
        }

        for (var i = 0; i < pose.Colours.Length; i++)
        {
            pose.Colours[i] *= Tint;
        }

        pose.Settle();
    }

    private void Apply(SkeletonPose pose, int clip, float time)
    {
        var (at, animation, loops) = clip >= 0 ? Clips[clip] : (0, Rest, true);
        var seconds = pose.FindAnimation(animation)?.Seconds ?? 0;
        if (loops || time - at < seconds)
        {
            Apply(pose, animation, time - at, loops);
        }
        else
        {
            Apply(pose, Rest, time - at - seconds, loops: true);
        }
    }

    private static void Apply(SkeletonPose pose, string name, float time, bool loops)
    {
        if (pose.FindAnimation(name) is not { } animation)
        {
            return;
        }

        var place = loops && animation.Seconds > 0 ? time % animation.Seconds : Math.Min(time, animation.Seconds);
        for (var i = 0; i < animation.Timelines.Count; i++)
        {
            animation.Timelines[i].Apply(pose, place);
        }
    }

    private void Blend(SkeletonPose pose, float share)
    {
        for (var i = 0; i < pose.Turns.Length; i++)
        {
            pose.Turns[i] = float.Lerp(_before.Turns[i], pose.Turns[i], share);
            pose.Moves[i] = Vector2.Lerp(_before.Moves[i], pose.Moves[i], share);
            pose.Scales[i] = Vector2.Lerp(_before.Scales[i], pose.Scales[i], share);
        }
    }
}
