namespace Zerin.Engine.Tests;

public class PressTests
{
    [Fact]
    public void The_processor_draws_what_a_graphics_device_would()
    {
        var arrow = Sprite.Draw(200, 200, static pen =>
        {
            pen.Fill(Outline.Path("M20 80 H110 V30 L190 100 L110 170 V120 H20 Z"), Ink.Down(30, 170, Colour.Hex("#F00"), Colour.Hex("#0A08")));
            pen.Stroke(Outline.Circle(new(60, 100), 40), Colour.Hex("#00F"), 7);
        });
        var photo = Texture.Draw(90, 60, static pen => pen.Fill(Outline.Box(new(0, 0, 90, 60)), Ink.Down(0, 60, Colour.White, Colour.Hex("#F80"))));
        using var stage = new Stage(
            960, 540,
            Stage.Box(2000, Colour.Hex("#9CF"), default), Place(0, arrow, static _ => { }),
            Place(1, arrow, static arrow => arrow.Node.Angle = 33),
            Place(2, arrow, static arrow => (arrow.FlipX, arrow.Colour, arrow.Node.Angle) = (true, new(1, 0.5f, 0.7f, 0.6f), 200)),
            Place(3, arrow, static arrow => (arrow.Node.Scale, arrow.Colour) = (new(1.7f, 0.6f), Colour.Hex("#8F8"))),
            Place(4, arrow, static arrow => (arrow.Node.Scale, arrow.Node.Angle) = (new(1.5f, 0.7f), 75)),
            Place(5, arrow, static arrow => arrow.Material.SetFloat("_GrayscaleAmount", 1)),
            Place(6, Sprite.Create(photo), static photo => photo.Node.Angle = -20),
            Place(7, Sprite.Create(photo), static photo => (photo.Node.Scale, photo.Colour) = (new(2), Colour.Hex("#FFF8"))),
            Place(8, arrow, static arrow => (arrow.Node.LocalPosition, arrow.Node.Angle) = (new(9.6f, 5.4f, 0), 10))); // Only a corner is seen.

        var (drawn, expected) = (Draw(stage, new MemorySurface(960, 540)), Draw(stage, new DeviceSurface(960, 540)));
        Assert.InRange(expected.Distinct().Count(), 100, 256);
        Assert.InRange(drawn.Zip(expected, static (a, b) => Math.Abs(a - b)).Max(), 0, 4);
        photo.Dispose();
    }

    private static Node Place(int index, Sprite sprite, Action<SpriteRenderer> change)
    {
        var renderer = new SpriteRenderer { Sprite = sprite };
        var node = new Node("Picture", renderer) { LocalPosition = new(-7.6f + (index % 4 * 4.53f), 2.21f - (index / 4 * 4.4f), 0) };
        change(renderer);
        return node;
    }

    private static byte[] Draw(Stage stage, Surface surface)
    {
        using (surface)
        {
            stage.Game.Pictures.Paint(surface);
            using var drawn = stage.Game.Pictures.TakePicture();
            return drawn.ReadPixels();
        }
    }
}
