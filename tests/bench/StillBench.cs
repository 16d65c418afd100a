namespace Zerin.Engine.Bench;

/// <summary>What a scene costs in which nothing moves, and how much memory a frame takes in which something does.</summary>
internal static class StillBench
{
    public static void Run()
    {
        using var bench = new Bench();
        var ball = Sprite.Draw(100, 100, static pen => pen.Fill(Outline.Circle(new(50, 50), 48), Colour.Hex("#FF7466")));
        bench.Show([.. Enumerable.Range(0, 500).Select(i => new Node("Ball", new SpriteRenderer { Sprite = ball })
        {
            LocalPosition = new((i % 25 * 0.7f) - 9, (i / 25 * 0.5f) - 5, 0),
        })]);
        Console.WriteLine($"A still scene of 500 sprites: {bench.Measure()}");
        Scene.Roots[0].Add(new Turn());
        Console.WriteLine($"The same with one that turns: {bench.Measure()}");
    }

    private sealed class Turn : Component
    {
        protected internal override void OnUpdate() => Node.Angle += 1;
    }
}
