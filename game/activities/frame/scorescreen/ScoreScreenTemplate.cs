using System.Numerics;
using App.Activities.Frame.Celebration;
using App.ScoreScreen.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame.ScoreScreen;

public static class ScoreScreenTemplate
{
    public const string Address = "score_screen";

    /// <summary>Panel with room for the cards of a round.</summary>
    public static readonly Vector2 FullBoard = new(1040, 560);

    /// <summary>Panel with room for two rows of them.</summary>
    public static readonly Vector2 LargeBoard = new(1160, 684);

    /// <summary>Panel for the stars alone.</summary>
    public static readonly Vector2 StarBoard = new(900, 380);

    private const float CardsInset = 56;
    private const float StarsOnBoard = 174;
    private const float CardsFoot = 106;
    private const float HeroWidth = 330;
    private const float HeroOffset = 185;
    private const float StarsHeight = 280;

    // It waves its arms.
    private const float HeroMargin = 36;

    public static UiNode Build()
    {
        var (frame, single, cards, stars) = (new Image { TakesPointer = false }, new Image { TakesPointer = false }, new ScoreCards(), new StarParade());
        var hero = new UiNode("Hero", new CharacterFigure { Animation = "13_Idle_Breathing", JumpsWhenTapped = true });
        var checkmark = new RoundButton("Done", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go };
        var replay = new RoundButton("Again", Icon.Replay, RoundButton.ArrowSize) { Tone = Tone.Sky };
        var praise = new Text("Praise", TypeSize.Title) { Anchors = Anchors.Bottom, At = new(0, 112) };
        checkmark.Add(new TapMe());

        var board = new Panel("Board", FullBoard) { Fill = Palette.Cream, Radius = Corner.Panel, Shadow = Shadow.Popup, At = new(0, -70) };
        board.Add(new CanvasGroup());
        board.Children.Add(new UiNode("Frame", frame) { Anchors = Anchors.Fill });
        board.Children.Add(praise);
        board.Children.Add(cards);
        (cards.Anchors, cards.At, cards.Size) = (Anchors.Bottom, new(0, CardsFoot), RoomForCards(FullBoard));
        board.Children.Add(new UiNode("Picture", single) { Anchors = Anchors.Bottom, At = new(0, CardsFoot), Size = new(280) });
        board.Children.Add(stars.PlacedAt(Anchors.Top, new(0, 4)));
        board.Children.Add(new Spotlight(hero) { Size = new(HeroWidth, HeroWidth * 1.1f) }.PlacedAt(Anchors.BottomRight, new(HeroOffset, 104)));
        board.Children.Add(replay.PlacedAt(Anchors.Bottom, new(-204, -12)));
        board.Children.Add(checkmark.PlacedAt(Anchors.Bottom, new(0, -8)));

        var celebration = new ScoreCelebration { Board = board, Stars = stars, Hero = hero, Praise = praise, Checkmark = checkmark, Replay = replay };
        var fitted = new UiNode("Fitted") { Scale = new(ScaleOf(FullBoard)), Children = { board } };
        var controller = new ScoreScreenController
        {
            Fitted = fitted,
            Board = board,
            Praise = praise,
            Frame = frame,
            SinglePicture = single,
            Cards = cards,
            Celebration = celebration,
            Checkmark = checkmark,
            Replay = replay,
        };
        var task = new TaskVoice();
        task.Give(ct => TaskVoice.AskForGreen(checkmark, ct));
        checkmark.Clicked += () => task.PutOff(); // The service may take a while.

        return new UiNode("ScoreScreen", new Canvas { SortingLayer = Layers.Popup }, new OnlyCompanion(), celebration, controller)
        {
            Children =
            {
                new Backdrop { Children = { new GoldenLight(StarsHeight) } },
                new Rays().PlacedAt(Anchors.Centre, new(0, StarsHeight)),
                fitted,
                new UiNode("Task", task) { Anchors = Anchors.Fill },
            },
        };
    }

    public static Vector2 RoomForCards(Vector2 board) => board - new Vector2(2 * CardsInset, StarsOnBoard + CardsFoot);

    /// <summary>On a narrow screen everything is smaller, so that the character still has its place beside the panel.</summary>
    public static float ScaleOf(Vector2 board) => MathF.Min(1, Screen.Size.X / (board.X + (2 * (HeroOffset + HeroMargin)) + HeroWidth));
}
