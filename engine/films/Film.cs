using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A film that is played instead of being shown: figures, pictures and sounds on a stage, each at its time. Everything
/// follows from the time alone, so that it can be wound like any video. docs/films.md describes its text.
/// </summary>
internal sealed class Film : IDisposable
{
    public const string Ending = ".film";
    public const float Height = 1080;

    /// <summary>As wide as the widest window. Narrower ones show its middle.</summary>
    public const float Width = 2592;

    private const string Narrator = "narrator";

    private const float LoudestVoice = 0.25f;
    private const float MouthClosesSeconds = 0.42f;

    // What is higher throws none.
    private const float HighestShadow = 350;

    private static readonly Vector2 ShadowSize = new(200, 40);

    private float _feet;
    private float _time;
    private Vector3 _view = new(0, 0, 1);
    private double? _lastWord;

    public required double Seconds { get; init; }
    public required Texture? Ground { get; init; }

    public required IReadOnlyList<FilmActor> Actors
    {
        get;
        init
        {
            field = value;
            _feet = value.FirstOrDefault(static actor => actor.Ground is not null)?.Ground ?? 0;
        }
    }

    public required IReadOnlyList<FilmSound> Sounds { get; init; }
    public required IReadOnlyList<Caption> Captions { get; init; }

    /// <summary>Of the music that is heard with it, in seconds: whoever dances takes a step on each.</summary>
    public required IReadOnlyList<float> Beats { get; init; }

    /// <summary>When a word is sung, in seconds; all figures sing along.</summary>
    public required IReadOnlyList<float> Sung { get; init; }

    /// <summary>How much of the width every window shows; 0 where all may be cut off at the sides.</summary>
    public float Room { get; init; }

    /// <summary>The point to which the middle of the screen looks, and how near.</summary>
    public required Keys<Vector3> Views { get; init; }

    /// <summary>The second in which the last voice ends and the last text has been read; the film's end where there is neither.</summary>
    public double LastWord => _lastWord ??= Sounds
        .Where(static sound => sound.Speaker is { Length: > 0 }).Select(static sound => sound.End)
        .Concat(Captions.Select(static caption => caption.To))
        .DefaultIfEmpty(Seconds).Max();

    private static Sprite Shadow => Game.Current.Single<FilmShadow>().Sprite;

    public void MoveTo(double seconds)
    {
        _time = (float)seconds;
        _view = Views.IsEmpty ? new(0, Height / 2, 1) : Views.At(_time);
        float? steps = Beats.Count == 0 ? null : StepsAt(_time);
        foreach (var actor in Actors)
        {
            actor.MoveTo(_time, actor.Figure is null ? 0 : MouthOf(actor), steps);
        }

        Picture.Changed();
    }

    /// <summary>Fills the place; what doesn't fit into its shape is cut off at both sides.</summary>
    public void Paint(Painter painter, Rect place)
    {
        var (land, stage) = ToBox(place);
        if (Ground is not null)
        {
            var size = new Vector2(Width / Ground.Width, Height / Ground.Height);
            painter.Draw(Ground.Whole, Matrix3x2.CreateScale(size) * Matrix3x2.CreateTranslation(0, Height / 2) * land, Colour.White);
        }

        foreach (var actor in Actors)
        {
            var toBox = actor.IsLand ? land : stage;
            if (actor.Ground is { } ground && actor.Scale.X != 0)
            {
                var near = Math.Clamp(1 - ((actor.Place.Y - ground) / HighestShadow), 0, 1);
                var width = actor.ShadowWidth * MathF.Abs(actor.Scale.X) / ShadowSize.X * near;
                painter.Draw(Shadow, Matrix3x2.CreateScale(width) * Matrix3x2.CreateTranslation(actor.Place.X, ground) * toBox, Colour.White, isStill: false);
            }

            actor.Paint(painter, toBox);
        }
    }

    /// <summary>Where a figure is to be seen in that place.</summary>
    public Rect? Find(string name, Rect place)
    {
        if (Actors.FirstOrDefault(actor => actor.Name == name && actor.Figure is not null) is not { } actor || actor.Scale.X == 0)
        {
            return null;
        }

        var toBox = ToBox(place).Stage;
        var scale = Vector2.Abs(actor.Scale);
        var corner = actor.Place + new Vector2(actor.Extent.Left * scale.X, actor.Extent.Bottom * scale.Y);
        return Rect.Between(Vector2.Transform(corner, toBox), Vector2.Transform(corner + (actor.Extent.Size * scale), toBox));
    }

    public bool IsSpeakingAt(double seconds) => Sounds.Any(sound => sound.Speaker is not null && seconds >= sound.At && seconds < sound.End);

    /// <summary>The sentences that are said or sung then.</summary>
    public IEnumerable<string> SaidAt(double seconds) => Sounds
        .Where(sound => sound.Clip.Words.Count > 0 && seconds >= sound.At && seconds < sound.End)
        .Select(sound => sound.Clip.SentenceAt(seconds - sound.At));

    public void Dispose()
    {
        Ground?.Dispose();
        foreach (var sound in Sounds)
        {
            sound.Clip.Dispose();
        }
    }

    /// <summary>The way of the land, and of those who stand on it: in a narrow window they are smaller, and none is cut off.</summary>
    private (Matrix3x2 Land, Matrix3x2 Stage) ToBox(Rect place)
    {
        var scale = MathF.Max(place.Height / Height, place.Width / Width);
        var smaller = Matrix3x2.CreateScale(MathF.Min(1, place.Width / scale / MathF.Max(1, Room)), new Vector2(0, _feet));
        var (middle, beyond) = (Vector2.Transform(new(_view.X, _view.Y), smaller), Height / 2 / MathF.Max(1, _view.Z));
        var land = Matrix3x2.CreateTranslation(-middle.X, -Math.Clamp(middle.Y, beyond, Height - beyond)) * Matrix3x2.CreateScale(_view.Z) *
            Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(place.Centre);
        return (land, smaller * land);
    }

    private float StepsAt(float time)
    {
        var next = 0;
        while (next < Beats.Count && Beats[next] <= time)
        {
            next++;
        }

        return next == 0 || next == Beats.Count ? next : next + ((time - Beats[next - 1]) / (Beats[next] - Beats[next - 1]));
    }

    /// <summary>How far it is open, from 0 to 1.</summary>
    private float MouthOf(FilmActor actor)
    {
        if (Sung.Count == 0)
        {
            return MathF.Min(1, LoudnessOf(actor) / LoudestVoice);
        }

        var last = Sung.LastOrDefault(word => word <= _time, float.NegativeInfinity);
        return MathF.Max(0, 1 - ((_time - last) / MouthClosesSeconds));
    }

    private float LoudnessOf(FilmActor actor)
    {
        var isSpokenFor = actor.Spoken.Any(span => _time >= span.From && _time < span.To);
        var loudest = 0f;
        foreach (var sound in Sounds)
        {
            if ((sound.Speaker == actor.Name || (isSpokenFor && sound.Speaker == Narrator)) && _time >= sound.At && _time < sound.End)
            {
                loudest = MathF.Max(loudest, sound.Clip.LoudnessAt(_time - sound.At));
            }
        }

        return loudest;
    }

    private sealed class FilmShadow
    {
        public Sprite Sprite { get; } = Sprite.Draw(
            ShadowSize.X, ShadowSize.Y, static pen => pen.Fill(Outline.Ellipse(new(0, 0, ShadowSize.X, ShadowSize.Y)), Colour.Hex("#2B2F5E").WithAlpha(0.24f)));
    }
}
