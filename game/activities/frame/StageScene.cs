using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame;

/// <summary>A stage before a painted ground. The ground is wide, and narrow screens see the middle of it.</summary>
public static class StageScene
{
    private const float GroundWidth = 2592;

    /// <param name="makeGame">Gets the picture of the ground, which comes with the content.</param>
    public static IEnumerable<Node> Build(UiNode stage, Func<Image, Component> makeGame)
    {
        var background = new Image { TakesPointer = false };
        return
        [
            new Node("Camera", new Camera()),
            new UiNode("Ground", new Canvas { SortingLayer = Layers.Background }, new Plate { Radius = 0, Fill = Palette.TintSky, TakesPointer = false })
            {
                Children = { new UiNode("Picture", background) { Size = new(GroundWidth, Screen.Height) } },
            },
            new UiNode("Play", new Canvas()) { Children = { stage } },
            new Node("Game", makeGame(background)),
        ];
    }
}
