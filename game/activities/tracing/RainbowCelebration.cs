using System.Numerics;
using App.UI.Kit;
using App.ZuvudAzazova.Scripts.Engine;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Tracing;

/// <summary>At the end a rainbow grows over the whole sky, from one cloud to another.</summary>
internal sealed class RainbowCelebration : Component
{
    private const int PointCount = 60;
    private const float BandWidth = 0.36f;
    private const float Height = 7.6f;
    private const float Ground = -3.3f;
    private const float EdgeShare = 0.41f;
    private const float CloudWidth = 460;
    private const float CloudHeight = 240;
    private const float RiseSeconds = 1.2f;
    private const float BandDelay = 0.07f;

    private readonly List<Line> _bands = [];

    /// <summary>Ends when it stands.</summary>
    public async Task Rise(CancellationToken ct)
    {
        Node.Active = true;
        UiSounds.Play(OwnEffects.Cheer);
        foreach (var (i, band) in _bands.Index())
        {
            var look = band.Material;
            look.SetFloat("_Fill", 0);
            Tween.Value(band, "fill", () => look.GetFloat("_Fill"), share => look.SetFloat("_Fill", share), 1, RiseSeconds).Eased(Ease.CubicInOut).After(i * BandDelay);
        }

        await Loop.Seconds(RiseSeconds + (_bands.Count * BandDelay), ct);
    }

    public void Hide() => Node.Active = false;

    protected override void OnCreate()
    {
        var reach = Screen.Width * EdgeShare / Screen.PixelsPerUnit;
        foreach (var (i, colour) in LetterController.Rainbow.Index())
        {
            var size = new Vector2(reach, Height) - new Vector2(i * BandWidth);
            var band = new Line
            {
                Points = [..
                    from point in Enumerable.Range(0, PointCount + 1)
                    let at = MathF.SinCos(MathF.PI * point / PointCount)
                    select new Vector2(-at.Cos * size.X, Ground + (at.Sin * size.Y))],
                Width = BandWidth * 1.08f,
                Colour = colour,
                SortingLayer = Layers.Background,
                Order = 1,
            };
            _bands.Add(band);
            Node.Children.Add(new Node("Band", band));
        }

        var middle = reach - (BandWidth * (_bands.Count - 1) / 2);
        var cloud = Sprite.Draw(CloudWidth, CloudHeight, DrawCloud);
        foreach (var side in (float[])[-middle, middle])
        {
            Node.Children.Add(new Node("Cloud", new SpriteRenderer { Sprite = cloud, SortingLayer = Layers.Background, Order = 2 }) { LocalPosition = new(side, Ground, 0) });
        }

        Hide();
    }

    private static void DrawCloud(Pen pen)
    {
        foreach (var (x, y, radius) in ((float, float, float)[])[(110, 150, 78), (205, 105, 96), (310, 130, 84), (375, 165, 62), (240, 170, 70)])
        {
            pen.Fill(Outline.Circle(new(x, y), radius), Palette.Paper);
        }
    }
}
