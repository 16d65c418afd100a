using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame.Celebration;

/// <summary>Falls once over the whole screen.</summary>
public static class Confetti
{
    private static Shapes Own => Game.Current.Single<Shapes>();

    public static UiNode Rain() => new("Confetti", new Particles
    {
        Sprites = Own.Sprites,
        Colours = Palette.Confetti,
        Count = 40,
        Duration = 0.8f,
        LifeSeconds = 2.5f,
        Area = new(Screen.Size.X / Screen.PixelsPerUnit, 1),
        Direction = -90,
        Spread = 40,
        Speed = new(1, 5),
        Gravity = 4,
        Spin = 260,
        TakesPointer = false,
    })
    { Anchors = Anchors.Top, At = new(0, 40), Size = new(10) };

    private sealed class Shapes
    {
        public IReadOnlyList<Sprite> Sprites { get; } =
        [
            Sprite.Draw(16, 28, static pen => pen.Fill(Outline.Box(new(0, 0, 16, 28), 4), Colour.White)),
            Sprite.Draw(22, 22, static pen => pen.Fill(Outline.Circle(new(11, 11), 11), Colour.White)),
        ];
    }
}
