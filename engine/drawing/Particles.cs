using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A burst of small pictures that fly, turn, fall and fade: confetti, stars, drops. It plays by itself when it appears
/// and takes its node away when the last one is gone.
/// </summary>
public sealed class Particles : Renderer
{
    private readonly List<Speck> _specks = [];
    private float _owed;
    private float _playedFor;
    private bool _isPlaying;

    /// <summary>Each speck takes one of them.</summary>
    public required IReadOnlyList<Sprite> Sprites { get; init; }

    /// <summary>Each speck takes one of them.</summary>
    public IReadOnlyList<Colour> Colours { get; init; } = [Colour.White];
    public int Count { get; init; } = 20;

    /// <summary>Seconds over which they set out; 0 for all at once.</summary>
    public float Duration { get; init; }

    /// <summary>Goes on for ever.</summary>
    public bool Loops { get; init; }

    /// <summary>Seconds that one is seen.</summary>
    public float LifeSeconds { get; init; } = 1;

    /// <summary>Units a second, from the slowest to the fastest.</summary>
    public Vector2 Speed { get; init; } = new(2, 5);

    /// <summary>Where they fly: degrees against the clock from the right, and how far to both sides of that.</summary>
    public float Direction { get; init; } = 90;
    public float Spread { get; init; } = 180;

    /// <summary>Size of the area in units in which they set out.</summary>
    public Vector2 Area { get; init; }

    /// <summary>Units a second by which they fall faster each second.</summary>
    public float Gravity { get; init; } = 4;

    /// <summary>Scale of the smallest and the largest.</summary>
    public Vector2 Scale { get; init; } = Vector2.One;

    /// <summary>Most degrees a second by which they turn, either way.</summary>
    public float Spin { get; init; } = 180;
    public bool RemovesItself { get; init; } = true;

    public bool IsPlaying => _isPlaying || _specks.Count > 0;

    internal override Rect Extent
    {
        get
        {
            var around = new Rect(-Area.X / 2, -Area.Y / 2, Area.X, Area.Y);
            foreach (var speck in _specks)
            {
                around = around.Joined(Rect.Around(speck.Place, Vector2.One));
            }

            return around * Screen.PixelsPerUnit;
        }
    }

    protected internal override void OnEnable() => (_isPlaying, _playedFor, _owed) = (true, 0, 0);

    protected internal override void OnUpdate()
    {
        if (!IsPlaying)
        {
            return;
        }

        SendOff(Time.DeltaTime);
        for (var i = _specks.Count - 1; i >= 0; i--)
        {
            var speck = _specks[i];
            speck.Age += Time.DeltaTime;
            speck.Speed += new Vector2(0, -Gravity * Time.DeltaTime);
            speck.Place += speck.Speed * Time.DeltaTime;
            speck.Angle += speck.Spin * Time.DeltaTime;
            _specks[i] = speck;
            if (speck.Age >= LifeSeconds)
            {
                _specks.RemoveAt(i);
            }
        }

        Picture.Changed();
        if (!IsPlaying && RemovesItself)
        {
            Node.Destroy();
        }
    }

    internal override void Paint(Painter painter)
    {
        foreach (var speck in _specks)
        {
            // Fades in the last third of its life.
            var strength = Math.Clamp((1 - (speck.Age / LifeSeconds)) * 3, 0, 1);
            var place = Matrix3x2.CreateScale(speck.Scale) *
                Matrix3x2.CreateRotation(speck.Angle * MathF.PI / 180) *
                Matrix3x2.CreateTranslation(speck.Place * Screen.PixelsPerUnit);
            painter.Draw(speck.Sprite, place, speck.Colour.WithAlpha(speck.Colour.A * strength), isStill: false);
        }
    }

    private void SendOff(float seconds)
    {
        if (!_isPlaying)
        {
            return;
        }

        _playedFor += seconds;
        _owed += Duration <= 0 ? Count : Count * seconds / Duration;
        for (; _owed >= 1; _owed--)
        {
            _specks.Add(Make());
        }

        _isPlaying = Loops || _playedFor < Duration;
    }

    private Speck Make()
    {
        var direction = (Direction + Dice.Float(-Spread, Spread)) * MathF.PI / 180;
        return new()
        {
            Sprite = Sprites[Dice.Int(0, Sprites.Count)],
            Colour = Colours[Dice.Int(0, Colours.Count)],
            Place = new(Dice.Float(-Area.X / 2, Area.X / 2), Dice.Float(-Area.Y / 2, Area.Y / 2)),
            Speed = new Vector2(MathF.Cos(direction), MathF.Sin(direction)) * Dice.Float(Speed.X, Speed.Y),
            Angle = Dice.Float(0, 360),
            Spin = Dice.Float(-Spin, Spin),
            Scale = Dice.Float(Scale.X, Scale.Y),
        };
    }

    private struct Speck
    {
        public Sprite Sprite;
        public Colour Colour;
        public Vector2 Place;
        public Vector2 Speed;
        public float Angle;
        public float Spin;
        public float Scale;
        public float Age;
    }
}
