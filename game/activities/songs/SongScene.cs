using App.Account;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.VideoPlayer;

namespace App.SongPlayer;

/// <summary>On a meadow: the song's cover and the line that is being sung, and below them the friends who dance.</summary>
internal static class SongScene
{
    private const float EdgeGap = 60;
    private const float Top = 168;
    private const float CoverSize = 372;
    private const float Border = 14;
    private const float StageHeight = 350;
    private const float StageGap = 192;

    public static IEnumerable<Node> Build()
    {
        var (panel, song) = (new Button(), new SongPlayerWrapper());
        var controls = new PlayerControls { Player = song, PlayerPanel = panel, HasSign = false };
        var title = new Text("Title", TypeSize.Name) { Size = new(Screen.Width - 440, 90), Anchors = Anchors.Top, At = new(0, -44) };
        var cover = new Image { CornerRadius = Corner.Card };
        var thing = new SungThing();
        var lyrics = new LitText("Lyrics", 88) { Anchors = Anchors.Fill, Size = new(-2 * EdgeGap, 0) };
        var dancers = new UiNode("Dancers", new Row { Spacing = 30, Align = Anchors.Bottom }) { Anchors = Anchors.BottomEdge, Size = new(0, StageHeight), At = new(0, StageGap) };
        var notes = new BandNotes();
        var words = new UiNode("Words", new Plate { Fill = Palette.Cream, Radius = Corner.Popup, Shadow = Shadow.Tile }) { Children = { lyrics, notes } };
        return
        [
            new Node("Camera", new Camera()),
            Park.Build(),
            new UiNode("Stage", new Canvas(), new Image(), panel, controls)
            {
                Children =
                {
                    title,
                    new UiNode("Cover", new Plate { Radius = Corner.Card + Border, Shadow = Shadow.Tile })
                    {
                        Anchors = Anchors.TopLeft,
                        At = new(EdgeGap + 30, -Top),
                        Size = new(CoverSize),
                        Children = { new UiNode("Picture", cover, thing) { Anchors = Anchors.Fill, Size = new(-2 * Border) } },
                    },
                    words.Inset(EdgeGap + CoverSize + 70, Top, EdgeGap + 30, Screen.Height - Top - CoverSize),
                    dancers,
                    controls.Nodes,
                },
            },
            new Node("Game", song, new SongActivity
            {
                Player = song,
                Controls = controls,
                Title = title,
                CoverPicture = cover,
                Lyrics = new Lyrics { Shown = lyrics },
                Dancers = dancers,
                Notes = notes,
                Thing = thing,
            }),
        ];
    }
}
