using App.ArtActivities.Scripts;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Colouring.Art;

/// <summary>The picture in the middle, tools on the left, colours and the way on at the right.</summary>
internal static class ArtScene
{
    private const float Edge = 36;
    private const float Gap = 20;
    private const float PotSize = 112;
    private const float PotGap = 22;
    private const int PotColumns = 2;

    // Below the back button and, in wide windows, the loudspeaker.
    private const float ToolsFromBottom = Edge;

    private static readonly Colour[] Paints =
    [
        Colour.Hex("#F2453D"), Colour.Hex("#FF9228"), Colour.Hex("#FFD02E"), Colour.Hex("#9CD84A"), Colour.Hex("#2FBF62"), Colour.Hex("#6CCBF5"),
        Colour.Hex("#2F8FEF"), Colour.Hex("#9459E8"), Colour.Hex("#FF86B7"), Colour.Hex("#A9683C"), Colour.Hex("#9AA3B5"), Colour.Hex("#FFFFFF"),
    ];

    public static IEnumerable<Node> Build()
    {
        var model = new ArtActivitiesModel(new ArtActivitiesData());
        var drawing = new SpriteRenderer { Order = 1 };
        var easel = new Easel();
        var canvas = new TextureWriter { Model = model, Renderer = drawing };
        var picture = new Node("Picture", canvas) { Children = { new Node("Easel", easel), new Node("Drawing", drawing) } };

        var (marker, bucket) = (new ToolPicture { Tool = ActiveTool.Marker }, new ToolPicture { Tool = ActiveTool.FillBucket });
        var display = new ToolDisplay
        {
            Model = model,
            Marker = new Marker { ToolRenderer = marker, TextureWriter = canvas },
            FillBucket = new FillBucket { ToolRenderer = bucket, TextureWriter = canvas },
        };

        var undo = new RoundButton("Undo", Icon.Undo) { Tone = Tone.Sky };
        var clear = new RoundButton("Clear", Icon.Erase);
        var finish = new RoundButton("Finish", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go };
        var selector = new ToolSelector(model);
        var controls = new CanvasGroup();
        var paletteWidth = (PotColumns * PotSize) + ((PotColumns - 1) * PotGap);
        var gameArea = new UiNode("GameArea").Inset(Edge + RoundButton.TopBarSize + (2 * Edge), 2 * Edge, paletteWidth + (4 * Edge), 2 * Edge);
        var ui = new UIController { Model = model, Canvas = canvas, Undo = undo, Clear = clear, Finish = finish, Controls = controls, Tools = display };
        return
        [
            new Node("Camera", new Camera()),
            new Node("Ground", new StudioGround { Size = Screen.Size, SortingLayer = Layers.Background }),
            picture,
            new Node("Tools", display, new PenSound { Marker = display.Marker })
            {
                Children = { new Node("Marker", display.Marker) { Children = { marker.Hold() } }, new Node("FillBucket", display.FillBucket) { Children = { bucket.Hold() } } },
            },
            new UiNode("Controls", new Canvas { Order = 10 }, controls)
            {
                Children =
                {
                    gameArea,
                    new UiNode("Actions", new Column { Spacing = Gap, FitsHeight = true, Align = Anchors.Bottom })
                    {
                        Anchors = Anchors.BottomLeft,
                        Pivot = new(0, 0),
                        At = new(Edge, ToolsFromBottom),
                        Size = new(RoundButton.TopBarSize, 0),
                        Children = { selector, undo, clear },
                    },
                    MakePalette(model, paletteWidth),
                    new UiNode("End") { Anchors = Anchors.BottomRight, At = new(-Edge - ((paletteWidth - RoundButton.MainSize) / 2) - Gap, Edge), Size = finish.Size, Children = { finish } },
                },
            },
            new Node("Game", new ArtActivitiesGame { Canvas = canvas, GameArea = gameArea, Easel = easel, Controls = ui }, ui),
        ];
    }

    private static UiNode MakePalette(ArtActivitiesModel model, float width)
    {
        var palette = new UiNode("Palette", new Grid { CellSize = new(PotSize), Spacing = new(PotGap), Columns = PotColumns })
        {
            Anchors = Anchors.TopRight,
            At = new(-Edge - Gap, -Edge),
            Size = new(width, (PotSize + PotGap) * Paints.Length / PotColumns),
        };
        foreach (var (paint, name) in Paints.Zip(OwnMedia.Paints))
        {
            var pot = new PaintPot(name, paint, PotSize);
            pot.Add(new ColorButton { Pot = pot, Color = paint, Name = name, Model = model, IsChosen = paint == Paints[0] });
            palette.Children.Add(pot);
        }

        return palette;
    }
}
