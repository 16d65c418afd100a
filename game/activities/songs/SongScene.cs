using App.Account.Children;
using App.SongPlayer;
using App.UI.Kit;
using App.UI.Media;
using App.UI.Media.Controls;
using Zerin.Engine;

namespace App.Activities.Songs;

/// <summary>The stage on which friends dance and do what is sung, and at its foot the line of that moment.</summary>
internal static class SongScene
{
    private const float EdgeGap = 36;
    private const float BandHeight = 124;

    // The bar lies on the friends' feet, below even the smallest one's chin.
    private const float GapBelowBar = 10;

    // The longest line of all songs stands beside itself, also on a narrow screen.
    private const float LetterSize = 72;
    private const float LetterSizeOfWidth = 0.0375f;

    public static IEnumerable<Node> Build()
    {
        var (panel, song, picture) = (new Button(), new SongPlayerWrapper(), new Image());
        var controls = new PlayerControls { Player = song, PlayerPanel = panel, HasSign = false, BottomGap = BandHeight + GapBelowBar };
        var stage = new FilmStage { Screen = picture };
        var card = new TitleCard { Anchors = Anchors.Top, At = new(0, -EdgeGap) };
        var lyrics = new LitText("Lyrics", MathF.Min(LetterSize, Screen.Width * LetterSizeOfWidth)) { Anchors = Anchors.Fill, Size = new(-EdgeGap, 0) };
        var notes = new BandNotes { Scale = new(0.7f) };
        var dancers = new UiNode("Dancers") { Anchors = Anchors.Fill, Size = default };
        return
        [
            new Node("Camera", new Camera()),
            Park.Build(),
            new UiNode("Stage", new Canvas(), picture, stage, panel, controls)
            {
                Children =
                {
                    dancers,
                    card,
                    new UiNode("Words", new Plate { Fill = Palette.Cream, Radius = Plate.Pill, Shadow = Shadow.Tile })
                    {
                        Anchors = Anchors.BottomEdge,
                        Size = new(-2 * EdgeGap, BandHeight),
                        At = new(0, EdgeGap),
                        Children = { lyrics, notes },
                    },
                    controls.Nodes,
                },
            },
            new Node("Game", song, new SongActivity
            {
                Player = song,
                Controls = controls,
                Stage = stage,
                Dancers = dancers,
                Card = card,
                Lyrics = new Lyrics { Shown = lyrics },
                Notes = notes,
            }),
        ];
    }
}
