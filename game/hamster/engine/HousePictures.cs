using App.Hamster.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>The hamster's house with a door to the right, and the pantry with one to the left. Each covers two by two cells.</summary>
internal static class HousePictures
{
    private const float Side = 2 * PipePictures.Cell;

    private static readonly Colour Wood = Colour.Hex("#FFE2B8");
    private static readonly Colour WoodLip = Colour.Hex("#D9A566");
    private static readonly Colour Dark = Colour.Hex("#7A4E35");

    public static Sprite Draw(GridPiece house) => house.Id == GridPiece.EntranceCage ? DrawHome() : DrawPantry();

    private static Sprite DrawHome() => Draw("M200 118H150A32 32 0 0 0 150 182H200Z", Palette.Coral, Palette.CoralLip, static pen =>
    {
        using var _ = pen.Moved(new(42, -26), scaleX: 0.8f, scaleY: 0.8f);
        pen.Fill(Outline.Path("M62 118C40 100 46 84 58 84C66 84 70 90 72 94C74 90 78 84 86 84C98 84 104 100 82 118L72 126Z"), Palette.Cream);
    });

    private static Sprite DrawPantry() => Draw("M0 118H50A32 32 0 0 1 50 182H0Z", Palette.Go, Palette.GoLip, static pen =>
    {
        foreach (var (x, y, turn) in new[] { (112, 158, -20f), (138, 162, 14f), (126, 142, 70f), (154, 146, -40f) })
        {
            using var _ = pen.Moved(new(x, y), turn);
            pen.Fill(Outline.Path("M-14 0Q0 -12 14 0Q0 12 -14 0Z"), Dark);
            pen.Stroke(Outline.Path("M-9 0H9"), Palette.Cream, 3);
        }

        pen.Fill(Outline.Path("M86 168H180L168 190H98Z"), Palette.Sky);
        pen.Fill(Outline.Path("M82 162H184V174H82Z"), Colour.Mix(Palette.Sky, Palette.Paper, 0.3f));
    });

    private static Sprite Draw(string door, Colour roof, Colour roofLip, Action<Pen> decorate) => Sprite.Draw(Side, Side, pen =>
    {
        var walls = Outline.Box(new(14, 72, 172, 122), 22);
        pen.Shadow(walls, 8, 9, Palette.Ink.WithAlpha(0.24f));
        pen.Fill(Outline.Box(new(14, 78, 172, 120), 22), WoodLip);
        pen.Fill(walls, Wood);
        pen.Fill(Outline.Path(door), Dark);
        pen.Fill(Outline.Path("M6 92Q2 84 10 76L88 14Q100 4 112 14L190 76Q198 84 194 92Q190 100 180 98H20Q10 100 6 92Z"), roofLip);
        pen.Fill(Outline.Path("M6 84Q2 76 10 68L88 10Q100 0 112 10L190 68Q198 76 194 84Q190 90 180 88H20Q10 90 6 84Z"), roof);
        pen.Stroke(Outline.Path("M34 62L92 20"), Palette.Paper.WithAlpha(0.4f), 8);
        decorate(pen);
    });
}
