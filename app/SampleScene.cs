using Zerin.Engine;

namespace Kivo.Desktop;

/// <summary>A meadow with a ball, to see that everything works.</summary>
internal static class SampleScene
{
    public const string Name = "Meadow";

    public static IEnumerable<Node> Build() =>
    [
        new Node("Sky", new SpriteRenderer { Sprite = Sky(), Order = -1 }),
        new Node("Ball", new SpriteRenderer { Sprite = Ball() }, new Bounce()) { LocalPosition = new(0, -1, 0) },
    ];

    private static Sprite Sky() => Sprite.Draw(2560, 1080, static pen =>
    {
        pen.Fill(Outline.Box(new(0, 0, 2560, 1080)), Ink.Down(0, 720, Colour.Hex("#6FC6F5"), Colour.Hex("#B0E4FC"), Colour.Hex("#FFF4EA")));
        pen.Fill(Outline.Ellipse(new(-400, 640, 2000, 900)), Colour.Hex("#93D79A"));
        pen.Fill(Outline.Ellipse(new(900, 700, 2200, 900)), Colour.Hex("#7FCE6B"));
    });

    private static Sprite Ball() => Sprite.Draw(200, 200, static pen =>
    {
        var ball = Outline.Circle(new(100, 100), 96);
        pen.Shadow(ball, 14, 10, Colour.Hex("#2B2F5E40"));
        pen.Fill(ball, Ink.Round(new(70, 60), 140, Colour.Hex("#FF9A8E"), Colour.Hex("#FF7466"), Colour.Hex("#D94E48")));
    });

    private sealed class Bounce : Component
    {
        protected override void OnStart() => Loop.Forget(Hop(Token));

        private async Task Hop(CancellationToken ct)
        {
            while (!ct.IsCancellationRequested)
            {
                await Node.MoveLocalYTo(2, 0.5f).Ended.WaitAsync(ct);
                await Node.MoveLocalYTo(-1, 0.8f).Eased(Ease.BounceOut).Ended.WaitAsync(ct);
                await Loop.Delay(600, ct);
            }
        }
    }
}
