using System.Numerics;

namespace Zerin.Engine;

/// <summary>A figure or a picture on the stage of a film. Where and how it is follows from the time alone.</summary>
internal sealed class FilmActor
{
    private const string Rest = "idle";
    private const string Blink = "blink";
    private const string Talk = "talk";
    private const float BlendSeconds = 0.14f;
    private const string Dance = "dance";
    private const float StepsOfDance = 4;

    private readonly SkeletonPose? _pose;
    private readonly (float[] Turns, Vector2[] Moves, Vector2[] Scales) _before = ([], [], []);
    private Rest _rest;
    private float _time;
    private float? _steps;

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

    /// <summary>What it looks like from which second on; nothing for a figure.</summary>
    public required IReadOnlyList<(float At, Sprite Picture)> Looks { get; init; }

    /// <summary>The figure that wears or carries it, and on which bone; its place is counted from there.</summary>
    public (FilmActor Figure, string Bone)? On { get; set; }

    /// <summary>Belongs to the land, as the night does that lies over it.</summary>
    public bool IsLand { get; init; }

    /// <summary>How high above its foot the point is about which it turns: a ball rolls about its middle.</summary>
    public float TurnsAt { get; init; }

    /// <summary>Friends beside each other don't all dance alike.</summary>
    public float StepsAhead { get; init; }

    /// <summary>Parts of the figure that it has given away, or taken off in some second.</summary>
    public IReadOnlyList<string> Without { get; init; } = [];
    public float WithoutFrom { get; init; }

    /// <summary>Colours all of it: a dark one leaves little more than its shape.</summary>
    public required Colour Tint { get; init; }

    /// <summary>What it does from which second on. What doesn't loop is followed by its rest; things without one stay as they are then.</summary>
    public required IReadOnlyList<(float At, string Animation, bool Loops)> Clips { get; init; }

    /// <summary>Where its feet are, from the middle of the lower edge.</summary>
    public required Keys<Vector2> Moves { get; init; }
    public required Keys<Vector2> Scales { get; init; }
    public required Keys<float> Turns { get; init; }

    /// <summary>How much is to be seen of a picture, from 0 to 1.</summary>
    public required Keys<float> Fades { get; init; }

    /// <summary>When the narrator speaks with its voice.</summary>
    public required IReadOnlyList<(float From, float To)> Spoken { get; init; }

    /// <summary>The ground on which its shadow lies; null for what has none.</summary>
    public required float? Ground { get; init; }
    public required float ShadowWidth { get; init; }

    public Vector2 Place { get; private set; }
    public Vector2 Scale { get; private set; }

    /// <summary>How far somebody who touched it has made it jump.</summary>
    public float Lift { get; set; }

    /// <summary>Everything that is drawn of a figure, around its feet.</summary>
    public Rect Extent => _pose?.Extent ?? default;

    private float Turn { get; set; }

    private Matrix3x2 Own => Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Turn * MathF.PI / 180, new(0, TurnsAt * Scale.Y)) * Matrix3x2.CreateTranslation(Place);

    /// <param name="time">In seconds.</param>
    /// <param name="mouth">How far it is open, from 0 to 1.</param>
    /// <param name="steps">Of the music, if there is any to dance to.</param>
    public void MoveTo(float time, float mouth, float? steps)
    {
        (_time, _steps) = (time, steps);
        Place = Moves.At(time) + new Vector2(0, Lift);
        Scale = Scales.IsEmpty ? Vector2.One : Scales.At(time);
        Turn = Turns.IsEmpty ? 0 : Turns.At(time);
        if (_pose is not null)
        {
            Strike(_pose, time, mouth);
        }
    }

    public void Paint(Painter painter, in Matrix3x2 toBox)
    {
        if (Scale.X == 0 || Scale.Y == 0 || On is { Figure.Scale.X: 0 })
        {
            return;
        }

        var place = Own * (On is { } on ? on.Figure._pose!.PlaceOf(on.Bone) * on.Figure.Own : Matrix3x2.Identity) * toBox; // Only figures have bones.
        _pose?.Paint(painter, place);
        if (Looks.Count > 0)
        {
            var now = Looks.Count - 1;
            while (now > 0 && Looks[now].At > _time)
            {
                now--;
            }

            painter.Draw(Looks[now].Picture, place, Fades.IsEmpty ? Tint : Tint.WithAlpha(Tint.A * Fades.At(_time)), _rest.IsStillAt(place));
        }
    }

    private void Strike(SkeletonPose pose, float time, float mouth)
    {
        var now = Clips.Count - 1;
        while (now > 0 && Clips[now].At > time)
        {
            now--;
        }

        Rouse(pose, time);
        var since = time - (now >= 0 ? Clips[now].At : 0);
        if (now > 0 && since < BlendSeconds)
        {
            Apply(pose, now - 1, time);
            pose.Turns.CopyTo(_before.Turns, 0);
            pose.Moves.CopyTo(_before.Moves, 0);
            pose.Scales.CopyTo(_before.Scales, 0);
            Rouse(pose, time);
            Apply(pose, now, time);
            Blend(pose, since / BlendSeconds);
        }
        else
        {
            Apply(pose, now, time);
        }

        if (mouth > 0 && pose.FindAnimation(Talk) is { } talk)
        {
            Apply(pose, Talk, mouth * talk.Seconds, loops: false);
        }

        foreach (var part in time < WithoutFrom ? [] : Without)
        {
            pose.Hide(part);
        }

        for (var i = 0; i < pose.Colours.Length; i++)
        {
            pose.Colours[i] *= Tint;
        }

        pose.Settle();
    }

    /// <summary>As it stands before it does anything. It blinks, unless what it does then needs the eyes: whoever is tired hardly opens them.</summary>
    private static void Rouse(SkeletonPose pose, float time)
    {
        pose.BonesToSetup();
        pose.SlotsToSetup();
        Apply(pose, Blink, time, loops: true);
    }

    private void Apply(SkeletonPose pose, int clip, float time)
    {
        var (at, animation, loops) = clip >= 0 ? Clips[clip] : (0, Rest, true);
        var seconds = pose.FindAnimation(animation)?.Seconds ?? 0;
        if (animation == Dance && _steps is { } steps)
        {
            Apply(pose, Dance, (steps + StepsAhead) % StepsOfDance / StepsOfDance * seconds, loops: true);
        }
        else if (loops || time - at < seconds || pose.FindAnimation(Rest) is null)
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
