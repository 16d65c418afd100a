using System.Numerics;
using App.ArtActivities.Scripts;
using App.BackBttn;
using App.PaintBy.Scripts;
using Kivo.Server;
using Zerin.Engine;

namespace Kivo.Tests.Colouring;

public sealed class ColouringTests : IDisposable
{
    private const int FreeColouring = 3100;
    private const int ByColour = 3400;

    private static readonly Vector2 InTheBox = Vector2.Zero;
    private static readonly Vector2 BesideTheBox = new(-1.15f, 0);
    private static readonly Vector2 OnTheLine = new(-0.88f, 0);

    // A black eye with a sparkle in its middle.
    private static readonly Vector2 Sparkle = new(0.6f, 0.3f);
    private static readonly Vector2 OnTheEye = Sparkle + new Vector2(0.05f, 0);

    private readonly GameHarness _game = new();

    private TextureWriter Canvas => _game.Find<TextureWriter>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_paint_says_what_it_looks_like()
    {
        OpenFreeColouring();
        foreach (var paint in Scene.FindAll<App.ArtActivities.Scripts.ColorButton>())
        {
            _game.Click(paint.Node);
            _game.RunUntil(() => _game.Sounds.Any(sound => sound.Clip == $"voice_word_{LookOf(paint.Color)}"), 1, $"'{LookOf(paint.Color)}'");
            _game.RunUntil(() => !_game.Sounds.Any(static sound => sound.Group == "Voice")); // The next one may look the same.
        }

        static string LookOf(Colour paint)
        {
            var look = System.Drawing.Color.FromArgb((int)(paint.R * 255), (int)(paint.G * 255), (int)(paint.B * 255));
            return look.GetBrightness() > 0.95f ? "white" : look.GetSaturation() < 0.2f ? "gray" : look.GetHue() switch
            {
                < 10 => "red",
                < 40 => look.GetBrightness() < 0.5f ? "brown" : "orange",
                < 60 => "yellow",
                < 170 => "green",
                < 240 => "blue",
                < 300 => "purple",
                _ => "pink",
            };
        }
    }

    [Fact]
    public void Paint_stays_within_the_lines_and_every_step_can_be_taken_back()
    {
        OpenFreeColouring();
        _game.Click("ToolSelector");
        _game.Click("red");
        var empty = ColourAt(InTheBox);
        Tap(InTheBox);
        Assert.Equal(Colour.Hex("#F2453D"), ColourAt(InTheBox));
        Assert.Equal(empty, ColourAt(BesideTheBox));

        _game.Click("blue");
        Tap(BesideTheBox);
        var painted = (ColourAt(InTheBox), ColourAt(BesideTheBox), ColourAt(OnTheLine));
        _game.Click("Clear");
        Assert.Equal(empty, ColourAt(InTheBox));
        _game.Click("Undo");
        Assert.Equal(painted, (ColourAt(InTheBox), ColourAt(BesideTheBox), ColourAt(OnTheLine)));
        _game.Click("Undo");
        Assert.Equal((Colour.Hex("#F2453D"), empty), (ColourAt(InTheBox), ColourAt(BesideTheBox)));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_tap_on_a_line_fills_the_nearest_that_lies_beside_it_however_small_and_often_it_comes()
    {
        OpenFreeColouring();
        _game.Click("ToolSelector");
        _game.Click("red");
        var line = ColourAt(OnTheLine);
        Tap(OnTheEye);
        Tap(OnTheEye);
        Assert.Equal((true, false, false), (IsRed(Sparkle), IsRed(InTheBox), IsRed(BesideTheBox)));
        Tap(OnTheLine);
        Tap(OnTheLine);
        Assert.Single([InTheBox, BesideTheBox], IsRed);
        Assert.Equal(line, ColourAt(OnTheLine));

        bool IsRed(Vector2 place) => ColourAt(place) == Colour.Hex("#F2453D");
    }

    [Theory]
    [InlineData(0.6f, -0.3f)]
    [InlineData(2.4f, -1.2f)] // Far beside the paper.
    [InlineData(0.6f, -0.3f, true)]
    public void A_fast_stroke_of_the_marker_has_no_gap_whatever_else_touches_the_glass(float x, float y, bool liesOnWayBack = false)
    {
        var told = OpenFreeColouring();
        _game.Click("red");
        var (from, to) = (new Vector2(-0.6f, 0.3f), new Vector2(x, y));
        var thumb = GameDriver.PlaceOf(_game.Find<AsyncBackButton>().Button.Node);
        if (liesOnWayBack)
        {
            _game.Press(thumb, finger: 9);
        }

        _game.Press(OnScreen(from));
        _game.Step();
        _game.Press(default, finger: 8);
        _game.Step();
        _game.Release(OnScreen(to)); // All its way in one step.
        _game.Step(3);
        _game.Release(thumb, finger: 9);
        _game.Run(seconds: 1);
        Assert.Empty(told);
        Assert.All(Enumerable.Range(0, 20), step => Assert.Equal(Colour.Hex("#F2453D"), ColourAt(Vector2.Lerp(from, new(0.6f, -0.3f), step / 20f))));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hand_that_lies_down_first_leaves_no_paint_and_its_fingertip_paints(bool isBucket)
    {
        OpenFreeColouring();
        _game.Click("red");
        if (isBucket)
        {
            _game.Click("ToolSelector");
        }

        var (hand, tip) = (new Vector2(0.4f, -0.3f), BesideTheBox);
        var (empty, emptyBeside) = (ColourAt(hand), ColourAt(tip));
        _game.Press(OnScreen(hand), finger: 7);
        _game.Step(15);
        Assert.NotEqual(empty, ColourAt(hand));
        _game.Press(OnScreen(tip), finger: 8);
        _game.Move(OnScreen(tip + new Vector2(0, 0.4f)), finger: 8);
        _game.Step(5);
        _game.Release(OnScreen(tip + new Vector2(0, 0.4f)), finger: 8);
        _game.Release(OnScreen(hand), finger: 7);
        Assert.Equal((empty, Colour.Hex("#F2453D")), (ColourAt(hand), ColourAt(tip)));
        _game.Click("Undo");
        Assert.Equal((empty, emptyBeside), (ColourAt(hand), ColourAt(tip)));
    }

    [Fact]
    public void A_finished_picture_wins_and_can_be_painted_once_more()
    {
        var told = OpenFreeColouring();
        _game.Click("ToolSelector");
        Tap(InTheBox);
        _game.Click("Finish");
        _game.ClickWhenReady("Again");
        Assert.Equal(0, ColourAt(InTheBox).A);
        Tap(InTheBox);
        _game.Click("Finish");
        _game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], told);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Nobody_pays_for_a_picture_that_is_gone()
    {
        _game.Home.Service.Troubles.Add(new Trouble { At = "colouring/box.png", Status = 404 });
        var told = _game.OpenActivity(FreeColouring);
        _game.RunUntil(() => told.Count > 0, 20, "the way back");
        // What begins takes its price in the ticket town.
        Assert.DoesNotContain(_game.Network.Sent, static request => request.Url.Contains("ActivitySession/Start", StringComparison.Ordinal));
    }

    [Fact]
    public void Only_the_colour_that_a_thing_wants_stays_on_it()
    {
        var told = _game.OpenActivity(ByColour);
        _game.RunUntil(() => Scene.FindAll<PaintPiece>().Count() == 2);
        _game.Run(seconds: 1);
        var (left, right) = (Piece("paint_left"), Piece("paint_right"));
        Touch(right);
        Assert.False(right.HasChanged);
        Assert.DoesNotContain(_game.Sounds, static sound => sound.Clip == "voice_word_blue"); // Red was right, and is asked for once more.
        Touch(left);
        Assert.True(left.HasChanged);
        _game.RunUntil(() => _game.Sounds.Any(static sound => sound.Clip == "voice_word_blue"), 4, "the next task");

        _game.Click("blue");
        Touch(right);
        _game.ClickWhenReady("Submit");
        _game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], told);
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 4)] // Nor does it ever touch the thing that is asked for.
    public void Who_always_takes_the_same_colour_soon_finds_its_pot_closed_and_comes_to_an_end(bool doesAsAsked, int taps)
    {
        _game.OpenActivity(ByColour);
        _game.RunUntil(() => Scene.FindAll<PaintPiece>().Count() == 2);
        _game.Run(seconds: 1);
        var (left, right) = (Piece("paint_left"), Piece("paint_right"));
        if (doesAsAsked)
        {
            Touch(left);
        }

        for (var tap = 0; tap < taps; tap++)
        {
            Assert.False(right.HasChanged);
            _game.Click("red");
            Touch(right);
        }

        Assert.True(right.HasChanged);
        Assert.Equal(!doesAsAsked, left.Model.IsOpen(left.Piece.ColorKey)); // It is needed again.
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)] // Whoever insists on a thing may paint it.
    public void Who_has_the_right_colour_and_misses_can_still_paint_what_is_asked_for(int misses, bool isOtherPainted)
    {
        _game.OpenActivity(ByColour);
        _game.RunUntil(() => Scene.FindAll<PaintPiece>().Count() == 2);
        _game.Run(seconds: 1);
        var (left, right) = (Piece("paint_left"), Piece("paint_right"));
        for (var tap = 0; tap < misses; tap++)
        {
            Touch(right);
        }

        Assert.Equal(isOtherPainted, left.Model.IsOpen(left.Piece.ColorKey));
        Touch(left);
        Assert.Equal((true, App.PaintBy.Scripts.ColorButton.GetColor(left.Paint)), (left.HasChanged, left.Renderer.Colour));
        Assert.True(left.Model.IsOpen(left.Piece.ColorKey));
        Assert.Equal(isOtherPainted, right.HasChanged);
    }

    [Fact]
    public void Each_task_begins_without_the_mistakes_of_the_last_one()
    {
        _game.OpenActivity(ByColour);
        _game.RunUntil(() => Scene.FindAll<PaintPiece>().Count() == 2);
        _game.Run(seconds: 1);
        var (left, right) = (Piece("paint_left"), Piece("paint_right"));
        var second = new PaintPiece { Piece = new() { Image = "second" }, Paint = left.Paint, Renderer = new SpriteRenderer(), Model = left.Model };
        left.Model.AddPaintPiece(second);
        left.Node.Parent!.Children.Add(new Node("second", second.Renderer, second)); // The picture lies on its easel.
        Touch(right);
        Touch(left);
        _game.RunUntil(() => left.Model.Asked == second, what: "another red thing");
        for (var tap = 0; tap < 3; tap++)
        {
            Touch(right);
        }

        Assert.False(right.HasChanged);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_thumb_that_brushes_the_way_back_takes_no_picture_away(bool isFirst)
    {
        var told = _game.OpenActivity(ByColour);
        _game.RunUntil(() => Scene.FindAll<PaintPiece>().Count() == 2);
        _game.Run(seconds: 1);
        var (thumb, left) = (GameDriver.PlaceOf(_game.Find<AsyncBackButton>().Button.Node), Piece("paint_left"));
        (Vector2 Place, long Finger)[] touches = isFirst ? [(thumb, 8), (PlaceOf(left), 7)] : [(PlaceOf(left), 7), (thumb, 8)];
        Array.ForEach(touches, touch => _game.Press(touch.Place, touch.Finger));
        Array.ForEach(touches, touch => _game.Release(touch.Place, touch.Finger));
        _game.Run(seconds: 2);
        Assert.True(left.HasChanged);
        Assert.Empty(told);
    }

    [Theory]
    [InlineData(40, true)]
    [InlineData(100, false)]
    public void Who_taps_close_beside_a_thing_means_it(float way, bool isMeant)
    {
        _game.OpenActivity(ByColour);
        _game.RunUntil(() => Scene.FindAll<PaintPiece>().Count() == 2);
        _game.Run(seconds: 1);
        var thing = Piece("paint_left");
        var box = thing.Renderer.Bounds;
        TapScreen(Camera.Main.WorldToScreen(new(box.Left, box.Centre.Y, 0)) - new Vector2(way, 0));
        Assert.Equal(isMeant, thing.HasChanged);
    }

    [Fact]
    public void Paints_that_have_no_room_can_be_pulled_up()
    {
        _game.OpenActivity(ByColour);
        _game.RunUntil(() => Scene.FindAll<PaintPiece>().Count() == 2);
        _game.Run(seconds: 1);
        var last = _game.Find("brown").Children.First(); // The pot; its name stands below.
        Assert.False(_game.IsReady(last));
        _game.Drag("green", "red");
        _game.Run(seconds: 1);
        _game.Click(last);
        Assert.Equal(8, Piece("paint_left").Model.CurrentColorKey);
    }

    private static PaintPiece Piece(string image) => Scene.FindAll<PaintPiece>().Single(piece => piece.Piece.Image == image);

    private IReadOnlyList<string> OpenFreeColouring()
    {
        var told = _game.OpenActivity(FreeColouring);
        _game.RunUntil(() => Scene.FindAll<TextureWriter>().Any(static canvas => canvas.IsReady));
        _game.Run(seconds: 1);
        return told;
    }

    private void Touch(PaintPiece piece) => TapScreen(PlaceOf(piece));

    private static Vector2 PlaceOf(PaintPiece piece) =>
        Camera.Main.WorldToScreen(piece.Node.Position + new Vector3((piece.Piece.Image == "paint_left" ? -0.6f : 0.6f) * piece.Node.WorldScale.X, 0, 0));

    /// <param name="place">In units of the picture, from its middle.</param>
    private void Tap(Vector2 place) => TapScreen(OnScreen(place));

    private void TapScreen(Vector2 pixels)
    {
        _game.Press(pixels);
        _game.Step(2);
        _game.Release(pixels);
        _game.Step(2);
    }

    private Vector2 OnScreen(Vector2 place) => Camera.Main.WorldToScreen(Canvas.Node.Position + new Vector3(place * Canvas.Node.WorldScale, 0));

    private Colour ColourAt(Vector2 place)
    {
        var paint = Canvas.Renderer.Sprite!.Texture!; // The canvas is ready.
        var (x, y) = ((int)((place.X * 100) + (paint.Width / 2f)), (int)((place.Y * 100) + (paint.Height / 2f)));
        var rgba = paint.ReadPixels().AsSpan(((y * paint.Width) + x) * 4, 4);
        return new(rgba[0] / 255f, rgba[1] / 255f, rgba[2] / 255f, rgba[3] / 255f);
    }
}
