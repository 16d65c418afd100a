/*
 * Builds the nodes of the puzzle game and wires them to their controllers. Build makes a new
 * instance, whose only state is the drawer's width, and Make creates the views first, then the
 * controllers that hold them, and at last the tree that places them. Many objects are used twice,
 * once as a property of a controller and once as part of the tree, and both must be the same
 * object. The layout is worked out once from the screen's size and does not follow later changes.
 */
using System.Numerics;
using App.Activities.Puzzles.Board;
using App.Activities.Puzzles.Drawer;
using App.Activities.Puzzles.Levels;
using App.Puzzles.Scripts.Gameplay;
using App.Puzzles.Scripts.Views;
using App.PuzzlesActivity.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Puzzles;

/// <summary>A board on the left, a drawer with the pieces on the right, the levels above.</summary>
internal sealed class PuzzleScene
{
    public const string Name = "PuzzleGame";

    private const float Gap = 24;
    private const float EdgeGap = 36;
    private const float FrameWidth = 36;
    private const float NarrowScreen = 1440;
    private const float WideScreen = 1800;
    private const float LevelButtonSize = 100;

    /// <summary>
    /// Read once for each Build. Board, level buttons and lid all reckon with it, so they stay in
    /// line with the drawer. A width of exactly 1440 still gets the narrow one.
    /// </summary>
    private readonly float _drawerWidth = Screen.Width > NarrowScreen ? 500 : 384;

    private PuzzleScene() { }

    public static IEnumerable<Node> Build() => new PuzzleScene().Make();

    private IEnumerable<Node> Make()
    {
        // The orders form one sequence: frame -2, backing -1, light 2, and the Play canvas 10.
        // Whoever changes one has to keep its place among the others.
        var backing = new SpriteRenderer { Order = -1 };
        var frame = new BoardFrame { Order = -2 };
        var light = new PlaceLight { Renderer = new SpriteRenderer { Order = 2 } };
        var sheenNode = BoardSheen.Make(out var sheen);

        // Shared: it lays out the pieces, and both the drawer's controller and the one for the
        // levels hold it.
        var column = new Column { FitsHeight = true, Align = Anchors.Top, Spacing = 80, Padding = new(0, 64, 0, 64) };
        var pieces = new UiNode("Pieces", column, new Image()) { Anchors = Anchors.TopEdge };
        var view = new UiNode("View", new Clip { Radius = Corner.Field }) { Anchors = Anchors.Fill, Children = { pieces } };
        var scroll = new ScrollView { Content = pieces, ScrollsFromPieces = true };
        // Starts hidden and becomes a child of the Play canvas, not of the view, so the view's
        // rounded clip does not cut what is put into it.
        var holder = new UiNode("Holder") { Active = false };
        var drawerView = new DrawerViewController
        {
            Content = pieces,
            Column = column,
            Scroll = scroll,
            View = view,
            Holder = holder,
            Light = light,
        };

        // The board lies beside the back button where there is room for that, else below it.
        var isWide = Screen.Width >= WideScreen;
        // The distance that clears the back button. It serves as the left margin on wide screens
        // and as the top margin on the others.
        var besideBack = EdgeGap + RoundButton.TopBarSize + Gap + FrameWidth;
        var hint = DragHint.Make(drawerView.FindSuggestion);
        // With the wide drawer the right margin is 500 + 24 + 36 = 560, with the narrow one 444;
        // the edge is 72. Between 1440 and 1800 the drawer is already wide while the board still
        // lies below the back button.
        var (left, right, edge) = (isWide ? besideBack : EdgeGap + FrameWidth, _drawerWidth + Gap + FrameWidth, EdgeGap + FrameWidth);
        // On wide screens the game area starts below the level buttons, at 36 + 100 + 24 + 36 =
        // 196, while the cutout area starts at 72 and so reaches up beside them. On the others
        // both areas are the same.
        var boardView = new DefaultViewController
        {
            GameArea = new UiNode("GameArea").Inset(left, isWide ? EdgeGap + LevelButtonSize + Gap + FrameWidth : besideBack, right, edge),
            CutoutArea = new UiNode("CutoutArea").Inset(left, isWide ? edge : besideBack, right, edge),
            WhiteBacking = backing,
            Frame = frame,
            Sheen = sheen,
            Drawer = drawerView,
        };

        var check = new RoundButton("Check", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go };
        var checkImage = new CanvasGroup();
        // The group sits on the footer, so its alpha also covers the button inside. The footer
        // takes the button's size and has to follow if that changes.
        var footer = new UiNode("Footer", checkImage) { Anchors = Anchors.Bottom, At = new(0, EdgeGap), Size = check.Size, Children = { check } };
        var lid = MakeLid();
        var controls = MakeLevelSelect(lid.Lid, check, checkImage, column, footer);

        // Only what is listed here, or hangs below something listed, gets into the scene; a node
        // that a controller merely holds would not appear. The Game node carries the three
        // controllers, which the bootstrapper also gets as properties.
        return
        [
            new Node("Camera", new Camera()),
            new Node("Ground", new PuzzleGround { Size = Screen.Size, SortingLayer = Layers.Background }),
            new Node("Frame", frame),
            new Node("WhiteBacking", backing),
            new Node("Light", light, light.Renderer),
            new UiNode("Play", new Canvas { Order = 10 })
            {
                Children =
                {
                    boardView.GameArea,
                    boardView.CutoutArea,
                    sheenNode,
                    controls.LevelSelect,
                    new UiNode("Drawer", new Plate { Radius = 0, Shadow = Shadow.Popup }, scroll)
                    {
                        Anchors = Anchors.RightEdge,
                        Size = new(_drawerWidth, 0),
                        Children =
                        {
                            new UiNode("Inside", new Plate { Radius = Corner.Field, Fill = Palette.Field })
                            {
                                Children = { footer, view },
                            }.Inset(Gap, Gap, Gap, Gap),
                            lid.Rail,
                        },
                    },
                    holder,
                    hint,
                },
            },
            new Node("Game", new PuzzleGameBootstrapper { Board = boardView, Drawer = drawerView, Controls = controls, Hint = hint.Need<DragHint>() }, boardView, drawerView, controls),
        ];
    }

    private PuzzleGameUiController MakeLevelSelect(UiNode lid, RoundButton check, CanvasGroup checkImage, Column drawer, UiNode footer)
    {
        // Levels count from 0 in the pictures and from 1 in the names.
        var buttons = Enumerable.Range(0, 3).Select(static level => MakeLevelButton($"Level {level + 1}", new LevelPicture { Level = level })).ToArray();
        var mainImage = new LevelPicture();
        var main = MakeLevelButton("Levels", mainImage);
        var background = new UiNode("Background", new Plate { Radius = Plate.Pill, Fill = Palette.Paper.WithAlpha(0.5f) })
        {
            Anchors = Anchors.Right,
            Size = new(PuzzleGameUiController.BG_INITIAL_LENGTH, LevelButtonSize),
        };
        // Buttons are 96 wide and this is 108, so a rim of 6 shows around the button it surrounds.
        var indicator = new UiNode("Indicator", new Plate { Radius = Plate.Pill, Fill = Palette.Sun }) { Size = new(LevelButtonSize + 8) };
        // Its offset from the right is the same sum as the board's right margin in Make; the two
        // have to change together.
        var select = new UiNode("LevelSelect")
        {
            Anchors = Anchors.TopRight,
            At = new(-_drawerWidth - Gap - FrameWidth, -EdgeGap),
            Size = new(LevelButtonSize),
        };
        // A collection expression has no type of its own, so foreach needs the cast.
        foreach (var child in (UiNode[])[background, indicator, .. buttons, main])
        {
            select.Children.Add(child);
        }

        return new PuzzleGameUiController
        {
            LevelSelect = select,
            LevelButtons = buttons,
            LevelSelectBackground = background,
            MainButton = main,
            MainImage = mainImage,
            LevelIndicator = indicator,
            DrawerLid = lid,
            CheckButton = check,
            CheckImage = checkImage,
            CheckCall = check.Add(new TapMe()),
            DrawerLayout = drawer,
            Footer = footer,
        };
    }

    private static RoundButton MakeLevelButton(string name, LevelPicture picture)
    {
        var button = new RoundButton(name, Icon.None, LevelButtonSize - 4);
        button.Face.Children.Add(new UiNode("Picture", picture) { Size = new(56) });
        return button;
    }

    /// <summary>The lid opens by a given way, which the rail stretches to the width of the drawer.</summary>
    private (UiNode Rail, UiNode Lid) MakeLid()
    {
        // Scaling the rail lets the lid keep its own measure, in which the controller's opening
        // way equals its full width. The height is divided by the same factor and so ends up as
        // the screen's: if the way were 250, a drawer of 500 would give a factor of 2, and a
        // screen 1080 high a lid of 540.
        var stretch = _drawerWidth / PuzzleGameUiController.DRAWER_OPEN_X;
        var lid = new UiNode("Lid", new DrawerLid()) { Size = new(PuzzleGameUiController.DRAWER_OPEN_X, Screen.Height / stretch) };
        // The rail goes into the tree, the lid inside it to the controller. A move of the lid is
        // thus stretched as well, and the full way uncovers the whole drawer.
        return (new UiNode("Rail") { Scale = new Vector2(stretch), Children = { lid } }, lid);
    }
}
