using System.Numerics;
using App.Activities.Colouring;
using App.Activities.Frame;
using App.Services.Content;
using Zerin.Engine;

namespace App.PaintBy.Scripts;

/// <summary>Lays out the picture: its lines on a pale ground, and above them the things that are to be painted.</summary>
internal sealed class PiecesLayout : Component
{
    private readonly LoadedAssets _assets = new();

    public required PaintByModel Model { get; init; }

    public required Easel Easel { get; init; }

    /// <summary>The box that the picture has to fit.</summary>
    public required UiNode Area { get; init; }

    public async Task Init(LpPaintBy.GetPaintByContentResponse content, CancellationToken ct)
    {
        var pieces = content.Game.PaintingAreas;
        await _assets.LoadAll<Sprite>([content.Environment.BackgroundOutline, .. pieces.Select(static piece => piece.Image)], ct);
        var outline = Need(content.Environment.BackgroundOutline);
        Node.Children.Add(new Node("Lines", new SpriteRenderer { Sprite = outline }));
        foreach (var piece in pieces)
        {
            var renderer = new SpriteRenderer { Sprite = Trim(Need(piece.Image)), Order = 5 };
            var view = new PaintPiece { Piece = piece, Paint = Model.GetColorByKey(piece.ColorKey), Renderer = renderer, Model = Model };
            Model.AddPaintPiece(view);
            Node.Children.Add(new Node(piece.Image, renderer, new SpriteCollider { Shown = renderer }, view));
        }

        (Node.Position, Node.Scale) = Easel.Fit(Area, outline.Bounds.Size);
        Easel.Size = outline.Size;
    }

    protected override void OnDestroy() => _assets.Release();

    /// <summary>
    /// Each thing comes on paper as large as the whole picture. Without the empty part it looks the same, at the same place,
    /// and all of them together are drawn in a third of the time.
    /// </summary>
    private static Sprite Trim(Sprite sprite)
    {
        if (sprite.Texture is not { } paper)
        {
            return sprite;
        }

        var rgba = paper.ReadPixels();
        var (lowest, highest) = (new Vector2(paper.Width, paper.Height), Vector2.Zero);
        for (var at = 0; at < rgba.Length / 4; at++)
        {
            if (rgba[(at * 4) + 3] > 0)
            {
                var place = new Vector2(at % paper.Width, at / paper.Width);
                (lowest, highest) = (Vector2.Min(lowest, place), Vector2.Max(highest, place + Vector2.One));
            }
        }

        var part = Rect.Between(lowest, highest);
        return highest == Vector2.Zero ? sprite : Sprite.Create(paper, part, ((sprite.Size * sprite.Pivot) - lowest) / part.Size, sprite.PixelsPerUnit);
    }

    private Sprite Need(string address) =>
        _assets.Get<Sprite>(address) ?? throw new ActivityContentException($"The picture '{address}' is missing.");
}
