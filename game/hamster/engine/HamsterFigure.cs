using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>
/// A hamster seen from its side, as wide as a cell. Its legs go as fast as it runs, it breathes and sniffs when it rests,
/// and it can jump for joy.
/// </summary>
internal sealed class HamsterFigure : Component
{
    private const int Order = 12;
    private const float StepsPerUnit = 2.2f;
    private const float LegSwing = 34;

    private static readonly Dictionary<PsHamster.Color, (Colour Coat, Colour Shade)> Coats = new()
    {
        [PsHamster.Color.LightBrown] = (Colour.Hex("#F3AD61"), Colour.Hex("#DE9146")),
        [PsHamster.Color.Gray] = (Colour.Hex("#B9C0D6"), Colour.Hex("#98A1BD")),
        [PsHamster.Color.DarkBrown] = (Colour.Hex("#B37A4E"), Colour.Hex("#935E38")),
        [PsHamster.Color.Black] = (Colour.Hex("#666C8C"), Colour.Hex("#4C5170")),
    };

    private static readonly Colour Belly = Colour.Hex("#FFF0DA");
    private static readonly Colour Pink = Colour.Hex("#FF9C94");

    private readonly List<Node> _legs = [];
    private Node _body = new();
    private Node _head = new();
    private float _step;
    private float _joy;

    /// <summary>What places are measured in: 1 in the world, 100 on a canvas.</summary>
    public float Unit { get; init; } = 1;

    /// <summary>In cells a second.</summary>
    public float Speed { get; set; }

    public PsHamster.Color Color
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Rebuild();
            }
        }
    }

    public void Cheer(float seconds) => _joy = seconds;

    protected override void OnCreate() => Rebuild();

    protected override void OnUpdate()
    {
        var delta = Time.DeltaTime;
        _step += Speed * StepsPerUnit * delta;
        var swing = MathF.Min(1, Speed) * LegSwing;
        foreach (var (i, leg) in _legs.Index())
        {
            leg.Angle = swing * MathF.Sin((_step * MathF.Tau) + (i * MathF.PI * 0.62f));
        }

        _joy = MathF.Max(0, _joy - delta);
        var now = (float)Time.Now;
        var hop = _joy > 0 ? MathF.Abs(MathF.Sin(now * 9)) * 0.22f : Speed > 0 ? MathF.Abs(MathF.Sin(_step * MathF.Tau)) * 0.03f : 0;
        var breath = 1 + (0.025f * MathF.Sin(now * 3));
        (_body.LocalPosition, _body.Scale) = (new(0, hop * Unit, 0), new(1, breath));
        _head.Angle = Speed > 0 ? 2 * MathF.Sin(_step * MathF.Tau) : 5 * MathF.Sin(now * 2.3f) * MathF.Sin(now * 0.7f);
    }

    private static SpriteRenderer Part(float width, float height, int order, Action<Pen> draw) => new() { Sprite = Sprite.Draw(width, height, draw), Order = Order + order };

    private void Rebuild()
    {
        if (!HasNode)
        {
            return;
        }

        foreach (var old in Node.Children.ToArray())
        {
            old.Destroy();
        }

        _legs.Clear();
        var (coat, shade) = Coats.GetValueOrDefault(Color, Coats[PsHamster.Color.LightBrown]);
        _body = new Node("Body");
        AddLegs(isFar: true, shade);
        var back = Part(70, 54, 0, pen =>
        {
            var shape = Outline.Ellipse(new(4, 3, 62, 48));
            pen.Fill(Outline.Circle(new(5, 32), 4.5f), Pink);
            pen.Fill(shape, coat);
            using var inside = pen.Inside(shape);
            pen.Fill(Outline.Ellipse(new(14, 33, 46, 28)), Belly);
            pen.Fill(Outline.Ellipse(new(13, -8, 40, 19)), shade);
        });
        _body.Children.Add(new Node("Back", back) { LocalPosition = new(-0.06f * Unit, -0.01f * Unit, 0) });
        AddLegs(isFar: false, coat);
        _head = new Node("Head")
        {
            LocalPosition = new(0.2f * Unit, 0.07f * Unit, 0),
            Children =
            {
                new Node("Face", Part(58, 54, 4, pen =>
                {
                    foreach (var (x, y, size) in ((float, float, float)[])[(31, 10, 7), (14, 13, 9)])
                    {
                        pen.Fill(Outline.Circle(new(x, y), size), shade);
                        pen.Fill(Outline.Circle(new(x, y), size * 0.55f), Pink);
                    }

                    pen.Fill(Outline.Ellipse(new(4, 9, 43, 41)), coat);
                    pen.Fill(Outline.Ellipse(new(16, 27, 32, 24)), Belly); // Its cheeks are full.
                    pen.Fill(Outline.Ellipse(new(26, 18, 9, 12)), Palette.Ink);
                    pen.Fill(Outline.Circle(new(32, 21.5f), 2.2f), Palette.Paper);
                    pen.Fill(Outline.Box(new(40.5f, 37, 5, 6), 1.5f), Palette.Paper);
                    pen.Fill(Outline.Ellipse(new(44, 27, 7, 6)), Pink);
                    pen.Stroke(Outline.Path("M46 35Q42 40 36 37"), Palette.Ink, 2);
                    pen.Stroke(Outline.Path("M40 31L55 27M41 33L56 33"), shade.WithAlpha(0.55f), 1);
                    pen.Fill(Outline.Circle(new(24, 36), 4.5f), Pink.WithAlpha(0.5f));
                })),
            },
        };
        _body.Children.Add(_head);
        Node.Children.Add(_body);
    }

    private void AddLegs(bool isFar, Colour colour)
    {
        foreach (var x in isFar ? (float[])[-0.16f, 0.15f] : [-0.2f, 0.11f])
        {
            var paw = new Node("Paw", Part(20, 20, isFar ? -2 : 2, pen =>
            {
                pen.Fill(Outline.Box(new(3, 0, 13, 14), 6), colour);
                pen.Fill(Outline.Ellipse(new(2, 10, 18, 9)), Pink);
            }))
            { LocalPosition = new(0.01f * Unit, -0.08f * Unit, 0) };
            var leg = new Node("Leg") { LocalPosition = new(x * Unit, -0.15f * Unit, 0), Children = { paw } };
            _legs.Add(leg);
            _body.Children.Add(leg);
        }
    }
}
