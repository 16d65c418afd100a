/*
 * Measures how fast a wide scrolling landscape is drawn. Run builds six layers with MakeLayer,
 * shows them with one Mover node, and prints what Bench measured. The trees of a layer are
 * children of its ground, so Mover shifts only the six layer nodes and the trees go along.
 */
using System.Numerics;

namespace Zerin.Engine.Bench;

/// <summary>A landscape of six layers, each three screens wide and moving at its own pace, with things on them.</summary>
internal static class LayerBench
{
    private const float Width = 5760;

    public static void Run()
    {
        using var bench = new Bench();
        var layers = Enumerable.Range(0, 6).Select(MakeLayer).ToArray();
        bench.Show([.. layers, new Node("Mover", new Mover(layers))]);
        Console.WriteLine($"Six moving layers: {bench.Measure()}, {bench.Game.Pictures.CallCount} calls a picture");
    }

    private static Node MakeLayer(int index)
    {
        var colour = Colour.Mix(Colour.Hex("#FFF4EA"), Colour.Hex("#37A35B"), index / 5f);
        var ground = Sprite.Draw(Width, 1080, pen =>
        {
            if (index == 0)
            {
                pen.Fill(Outline.Box(new(0, 0, Width, 1080)), Ink.Down(0, 720, Colour.Hex("#6FC6F5"), Colour.Hex("#FFF4EA")));
                return;
            }

            var points = new List<Vector2> { new(0, 1080) };
            for (var x = 0; x <= Width; x += 40)
            {
                points.Add(new(x, 300 + (index * 90) + (30 * MathF.Sin((x / 260f) + index))));
            }

            points.Add(new(Width, 1080));
            pen.Fill(Outline.Line([.. points], closed: true), Ink.Down(300 + (index * 90), 1080, colour, colour));
        });
        var tree = Sprite.Draw(200, 260, pen =>
        {
            pen.Fill(Outline.Box(new(90, 120, 20, 140)), Colour.Hex("#9A6862"));
            pen.Fill(Outline.Circle(new(100, 90), 80), Colour.Hex("#FFA6C6"));
        });
        // Grounds have even orders and trees odd ones: layer 2 takes 4 and 5, so its trees come
        // after their own ground and before that of layer 3, which has 6.
        var layer = new Node("Layer", new SpriteRenderer { Sprite = ground, Order = index * 2 });
        for (var i = 0; i < 12; i++)
        {
            layer.Children.Add(new Node("Tree", new SpriteRenderer { Sprite = tree, Order = (index * 2) + 1 })
            {
                LocalPosition = new((i * 4.8f) - 26, 2.6f - (index * 0.9f), 0),
            });
        }

        return layer;
    }

    private sealed class Mover(Node[] layers) : Component
    {
        protected internal override void OnUpdate()
        {
            // A ground reaches 1920 pixels past the screen on either side, or 19.2 units of 100
            // pixels, so a swing of 19 doesn't bring its edge into view.
            var way = 19 * MathF.Sin((float)Time.Now / 3);
            for (var i = 0; i < layers.Length; i++)
            {
                // Layer 5 goes the whole way, layer 1 a fifth of it, and layer 0 with the sky
                // stays still.
                layers[i].LocalPosition = new(way * i / 5, 0, 0);
            }
        }
    }
}
