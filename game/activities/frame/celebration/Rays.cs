using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame.Celebration;

/// <summary>Light that turns slowly behind what was won.</summary>
public sealed class Rays : UiNode
{
    private const float DegreesASecond = 8;

    public Rays(float diameter = 1800) : base("Rays", new Beams())
    {
        Size = new(diameter);
        Add(new Turning());
    }

    /// <summary>Golden, for something in the world.</summary>
    public static Node Around(float diameter, int order) =>
        new("Rays", new Beams { Light = Palette.Sun, Size = new(diameter), Order = order }, new Turning());

    private sealed class Turning : Component
    {
        protected override void OnEnable() =>
            Node.TurnTo(Node.Angle + 360, 360 / DegreesASecond).Eased(Ease.Linear).Repeated(-1);
    }

    private sealed class Beams : Drawing
    {
        private const int Count = 12;
        private const float Width = 0.2f;

        public Beams() => TakesPointer = false;

        public Colour Light { get; init; } = Palette.Cream;

        protected override void Draw(Pen pen, Vector2 size)
        {
            var radius = size.X / 2;
            var light = Ink.Round(size / 2, radius, Light.WithAlpha(0.34f), Light.WithAlpha(0.2f), Light.WithAlpha(0));
            for (var i = 0; i < Count; i++)
            {
                var middle = i * 2 * MathF.PI / Count;
                pen.Fill(Outline.Line([size / 2, Rim(middle - (Width / 2)), Rim(middle + (Width / 2))], closed: true), light);
            }

            Vector2 Rim(float angle) => (size / 2) + (radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle)));
        }
    }
}
