using ContentPack.Drawings;
using ContentPack.Lessons;
using SkiaSharp;

namespace ContentPack.Games.Songs;

/// <summary>The square picture of a song: what it is about, in front of its world, between two who sing it.</summary>
internal sealed class SongCover(Sources sources, World world, Word about)
{
    private const int Size = 480;
    private const int Quality = 88;

    private readonly string _thing = sources.Emoji.DrawingOf(about.Picture, $"content/worlds/{world.Id}.yaml", "the song's cover");
    private readonly string _left = File.ReadAllText(sources.PathOf("figures/character.svg"));
    private readonly string _right = File.ReadAllText(sources.PathOf("figures/pip.svg"));

    private readonly Stage.StageGround _ground = Stage.StageGround.Of(sources, world.Environment, about.Picture);

    public string Recipe => _ground.Recipe + _thing + _left + _right;

    public byte[] Draw()
    {
        using var ground = SKImage.FromEncodedData(_ground.Paint());
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size));
        var canvas = surface.Canvas;
        var side = ground.Height;
        canvas.DrawImage(ground, SKRect.Create((ground.Width - side) / 2f, 0, side, side), SKRect.Create(Size, Size), new SKSamplingOptions(SKCubicResampler.Mitchell));
        Put(canvas, _left, 14, 218, 0.68f);
        Put(canvas, _right, 322, 290, 0.48f);
        Put(canvas, _thing, 132, 26, 1.7f);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Webp, Quality);
        return data.ToArray();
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
