using App.UI.Kit;
using App.UI.Media;
using App.UI.Media.Controls;
using Google.Protobuf;
using Zerin.Engine;
using Zerin.VideoPlayer;

namespace App.Activities.Films;

/// <summary>A film fills the screen. If there is something to read, it makes room for the text below.</summary>
internal static class FilmScene
{
    private const float BandHeight = 216;
    private const float EdgeGap = 60;

    public static IEnumerable<Node> Build<T>(Func<T, string> pathOf) where T : IMessage<T>, new()
    {
        var (player, panel) = (new VideoPlayer(), new Button());
        var wrapper = new VideoPlayerWrapper { Player = player };
        var controls = new PlayerControls(isAtTop: true) { Player = wrapper, PlayerPanel = panel };
        var text = new LitText("Text", TypeSize.Name) { Anchors = Anchors.Fill, Size = new(-2 * EdgeGap, 0) };
        var band = new UiNode("Band", new Plate { Radius = 0, Fill = Palette.Cream }) { Active = false, Anchors = Anchors.BottomEdge, Size = new(0, BandHeight), Children = { text } };
        var film = new UiNode("Film", new Image(), player, wrapper, panel, controls) { Anchors = Anchors.Fill };
        return
        [
            new Node("Camera", new Camera()),
            new UiNode("Cinema", new Canvas(), new Plate { Radius = 0, Fill = Palette.TintSky }) { Children = { film, band, controls.Nodes } },
            new Node("Game", new FilmActivity<T> { PathOf = pathOf, Player = wrapper, Controls = controls }, new FilmCaptions { Player = player, Film = film, Band = band, Text = text }),
        ];
    }
}
