using ContentPack.Drawings;
using ContentPack.Lessons;
using ContentPack.Stage;
using SkiaSharp;
using Zerin.Engine;

namespace ContentPack.Games.Songs;

/// <summary>The square picture of a song: what it is about, in front of its world, between two who sing it.</summary>
internal sealed class SongCover(Sources sources, World world, Song song)
{
    private const int Size = 480;
    private const int Quality = 88;
    private const float GroundY = 404;

    // Between the two, of whom the left one is larger.
    private const float Middle = 256;

    // What is seen of its world.
    private static readonly Rect Land = new(756, 0, 1080, 1080);

    // All else stands on the ground.
    private static readonly HashSet<string> InTheSky = ["kite", "sun"];

    private readonly string _thing = StageLook.Draw(
        sources, song.Drawing.Length > 0 ? song.Drawing : song.Cover.Picture, null, 0, $"content/worlds/{world.Id}.yaml", "the song's cover");
    private readonly string _left = File.ReadAllText(sources.PathOf("figures/character.svg"));
    private readonly string _right = File.ReadAllText(sources.PathOf("figures/pip.svg"));

    private readonly StageGround _ground = StageGround.OfCover(sources, world.Environment, song.Cover.Picture);

    public string Recipe => _ground.Recipe + _thing + _left + _right;

    public byte[] Draw()
    {
        using var ground = SKImage.FromEncodedData(_ground.Paint(Land, Size));
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size));
        var canvas = surface.Canvas;
        canvas.DrawImage(ground, 0, 0, SKSamplingOptions.Default);
        PutThing(canvas);
        Put(canvas, _left, -4, 286, 0.5f);
        Put(canvas, _right, 352, 316, 0.4f);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Webp, Quality);
        return data.ToArray();
    }

    private void PutThing(SKCanvas canvas)
    {
        var (size, foot) = InTheSky.Contains(song.Cover.Picture) ? (230, 256) : (256, GroundY);
        var scale = size / StageLook.Side;
        Put(canvas, _thing, Middle - (size / 2f), foot - (SvgFile.SizeOf(_thing).Height * scale), scale);
    }

    private static void Put(SKCanvas canvas, string svg, float x, float y, float scale)
    {
        using var picture = Raster.Read(svg);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
        canvas.Restore();
    }
}
