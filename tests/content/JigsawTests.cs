using System.Numerics;
using ContentPack.Drawings;
using ContentPack.Games.Puzzles;
using SkiaSharp;

namespace ContentPack.Tests;

public class JigsawTests
{
    private const int Width = 480;
    private const int Height = 360;

    /// <summary>Lays the pieces where the game puts them: with the middle of each picture on its built-in point.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Pieces_cover_the_board_without_gaps_and_without_lying_on_each_other(int level)
    {
        var shapes = JigsawShapes.All[level - 1];
        using var scene = Raster.Read($"""<svg xmlns="http://www.w3.org/2000/svg" width="{Width}" height="{Height}"><rect width="{Width}" height="{Height}" fill="#fff"/></svg>""");
        var cutter = new JigsawCutter(scene, new Vector2(Width, Height), shapes, 1);
        var layers = new int[Width * Height];
        foreach (var (column, row, _) in shapes.Cells)
        {
            using var piece = SKBitmap.Decode(cutter.Cut(column, row));
            var size = new Vector2(piece.Width, piece.Height);
            var corner = (new Vector2(column, row) * new Vector2(Width, Height) / new Vector2(shapes.Columns, shapes.Rows)) +
                         (size * shapes.PointOf(column, row)) - (size / 2);
            for (var y = 0; y < piece.Height; y++)
            {
                for (var x = 0; x < piece.Width; x++)
                {
                    var (boardX, boardY) = (x + (int)MathF.Round(corner.X), y + (int)MathF.Round(corner.Y));
                    if (piece.GetPixel(x, y).Alpha > 127 && boardX is >= 0 and < Width && boardY is >= 0 and < Height)
                    {
                        layers[(boardY * Width) + boardX]++;
                    }
                }
            }
        }

        // Rounding to whole pixels leaves a thread here and there.
        Assert.InRange(layers.Count(static count => count == 1), Width * Height * 0.96, Width * Height);
        Assert.DoesNotContain(layers, static count => count > 2);
    }

    [Theory]
    [InlineData("a-family-photo", 3, 1, "grandpa")] // Beside a whole tree.
    [InlineData("a-family-photo", 1, 2, "dog")] // Before Mom's legs.
    [InlineData("a-family-photo", 0, 2, null)] // Grandma's shoes.
    [InlineData("the-big-games", 0, 2, "tennis")]
    [InlineData("the-big-games", 2, 2, "goat")]
    [InlineData("playground", 2, 2, "slide")] // Beside a whole butterfly.
    [InlineData("sea", 0, 0, null)] // The tip of a tail.
    public void A_piece_names_what_is_seen_best_on_it(string scene, int column, int row, string? word)
    {
        var drawing = new SceneDrawing(Sources.Find(), $"scenes/{scene}.svg");
        using var picture = Raster.Read(drawing.Whole);
        using var outline = new JigsawCutter(picture, new Vector2(drawing.Width, drawing.Height), JigsawShapes.All[1], 1).OutlineOf(column, row);
        Assert.Equal(word, new ThingCover(drawing).MostIn(outline)?.Word);
    }

    [Theory]
    [InlineData(690, "goat")]
    [InlineData(760, null)] // Its belly and its legs.
    public void An_animal_is_named_where_its_face_is(int left, string? word)
    {
        using var builder = new SKPathBuilder();
        builder.AddRect(new(left, 530, 920, 700));
        using var piece = builder.Detach();
        Assert.Equal(word, new ThingCover(new(Sources.Find(), "scenes/the-big-games.svg")).MostIn(piece)?.Word);
    }
}
