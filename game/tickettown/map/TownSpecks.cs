using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketTown.Map;

/// <summary>What comes out of the things of the town when they are tapped.</summary>
internal static class TownSpecks
{
    private static Shapes Own => Game.Current.Single<Shapes>();

    public static Node Rain() => new("Rain", new Particles
    {
        Sprites = Own.Sprites,
        Colours = [Palette.Sky, Colour.Mix(Palette.Sky, Palette.Paper, 0.4f)],
        Count = 26,
        Duration = 1.1f,
        LifeSeconds = 0.9f,
        Area = new(1.7f, 0.2f),
        Direction = -90,
        Spread = 3,
        Speed = new(1, 1.6f),
        Gravity = 5,
        Scale = new(0.35f, 0.6f),
        Order = TownOrder.Sky + 1,
    })
    {
        LocalPosition = new(0, -0.6f, 0),
    };

    public static Node Leaves() => new("Leaves", new Particles
    {
        Sprites = Own.Sprites,
        Colours = [Colour.Hex("#74D077"), Colour.Hex("#A5E36F"), Palette.Sun],
        Count = 14,
        LifeSeconds = 1.2f,
        Area = new(0.8f, 0.7f),
        Speed = new(0.3f, 1.2f),
        Gravity = 1.6f,
        Scale = new(0.7f, 1.1f),
        Order = TownOrder.Names - 1,
    })
    {
        LocalPosition = new(0, 1, 0),
    };

    /// <summary>Stays behind where the car was.</summary>
    public static Node Smoke() => new("Smoke", new Particles
    {
        Sprites = Own.Sprites,
        Colours = [Palette.PaperLip, Palette.Line, Palette.Paper],
        Count = 12,
        Duration = 0.5f,
        LifeSeconds = 0.8f,
        Area = new(0.2f, 0.2f),
        Direction = 165,
        Spread = 18,
        Speed = new(1.5f, 4),
        Gravity = -0.8f,
        Scale = new(0.5f, 1.1f),
        Order = TownOrder.LowerStreet + 7,
    })
    {
        LocalPosition = new(-0.6f, -0.25f, 0),
    };

    private sealed class Shapes
    {
        public IReadOnlyList<Sprite> Sprites { get; } = [Sprite.Draw(34, 34, static pen => pen.Fill(Outline.Circle(new(17), 17), Colour.White))];
    }
}
