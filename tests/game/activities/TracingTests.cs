using System.Numerics;
using App.Activities.Frame.ScoreScreen;
using App.Activities.Tracing;
using App.ScoreScreen.Scripts;
using App.ZuvudAzazova.Scripts.Core;
using App.ZuvudAzazova.Scripts.Engine;
using Kivo.Rules;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.Tracing;

public sealed class TracingTests : IDisposable
{
    private readonly GameHarness _game = new();
    private readonly IReadOnlyList<string> _told;

    public TracingTests()
    {
        _told = _game.OpenActivity(4200);
        WaitForLetter();
    }

    private static LetterController? Letter => Scene.FindAll<LetterController>().FirstOrDefault(static letter => letter.IsOpen);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_child_writes_a_letter_and_a_word_and_wins()
    {
        Write(_game, Letter!); // It was waited for.
        _game.Run(seconds: 6);
        for (var i = 0; i < 2; i++)
        {
            WaitForLetter();
            Write(_game, Letter!);
            _game.Run(seconds: 0.5);
        }

        _game.ClickWhenReady("Finish", 20);
        _game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], _told);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Each_word_that_was_written_is_seen_once_more_beside_the_stars()
    {
        _game.Click("Back");
        _game.OpenActivity(4201);
        var child = new SkilledChild(_game);
        _game.RunUntil(() => _game.TryFind("Done") is not null || (child.DoSomething() && _game.TryFind("Done") is not null), 120, "the stars");
        Assert.Equal(2, _game.Find<ScoreScreenController>().Cards.Children.Single().Children.Count);
        _game.Run(seconds: 1.5);
        Assert.DoesNotContain(_game.Sounds, static sound => sound.Clip == OwnMedia.CalmMusic);
    }

    [Fact]
    public void Who_writes_everything_again_wins_what_it_has_reached_then()
    {
        WriteAll(slips: 4);
        Assert.Equal((1, 0), (Lit, Results.Count()));
        _game.ClickWhenReady("Again");
        WriteAll(slips: 0);
        Assert.Equal(3, Lit);
        _game.TakeStarsAndTickets();
        Assert.Equal([3], Results);
    }

    [Fact]
    public void Who_leaves_in_a_second_try_keeps_the_stars_of_the_first()
    {
        WriteAll(slips: 2);
        _game.ClickWhenReady("Again");
        WaitForLetter();
        _game.Click("Back");
        _game.RunUntil(() => _told.Contains("tickets"), 20, "the tickets");
        Assert.Equal([2], Results);
        Assert.Contains("complete", _told);
    }

    [Fact]
    public void A_shaky_finger_gets_on_and_one_that_turns_back_has_to_take_the_friend_again()
    {
        var letter = Letter!; // It was waited for.
        var slips = 0;
        letter.ErrorMade += () => slips++;
        _game.Press(OnScreen(letter, 0));
        _game.Step();
        for (var i = 1; i <= 14; i++)
        {
            MoveTo(OnScreen(letter, i) + new Vector2(i % 2 == 0 ? 45 : -45, i % 3 * 12));
            _game.Press(default, finger: 8); // The other hand rests on the edge.
        }

        Assert.Equal(0, slips);
        Assert.True(letter.IsHeld);

        MoveTo(OnScreen(letter, 2));
        Assert.Equal(1, slips);
        Assert.False(letter.IsHeld);
        _game.Release();
    }

    [Fact]
    public void Who_holds_the_friend_still_keeps_it_when_the_hand_lies_down()
    {
        var letter = Letter!; // It was waited for.
        _game.Press(OnScreen(letter, 0));
        _game.Run(seconds: 1.5);
        _game.Press(OnScreen(letter, 0) + new Vector2(200, -250), finger: 8);
        _game.Step(3);
        for (var i = 1; i < letter.Points.Count && letter.IsOpen; i++)
        {
            MoveTo(OnScreen(letter, i));
        }

        Assert.False(letter.IsOpen);
    }

    [Fact]
    public void A_quick_finger_is_not_lost_between_two_pictures()
    {
        var letter = Letter!; // It was waited for.
        _game.Press(OnScreen(letter, 0));
        _game.Release(OnScreen(letter, letter.Points.Count - 1));
        Assert.False(letter.IsOpen);
    }

    [Fact]
    public void Whoever_begins_elsewhere_is_called_by_the_friend_and_shown_the_way()
    {
        var letter = Letter!; // It was waited for.
        var calls = 0;
        letter.KnobMissed += () => calls++;
        _game.Click(OnScreen(letter, letter.Points.Count - 1));
        Assert.Equal((1, false), (calls, letter.IsHeld));

        // An arrow runs along the stroke, from the friend to the end.
        var arrow = _game.Find<StrokeGuide>().Node.Find("Head")!; // It always has one.
        Assert.True(IsNearer(arrow, 0, letter.Points.Count - 1));
        _game.Run(seconds: 0.5);
        var (before, angle) = (GameDriver.PlaceOf(arrow), arrow.Angle * MathF.PI / 180);
        _game.Run(seconds: 0.1);
        var way = GameDriver.PlaceOf(arrow) - before;
        Assert.True(Vector2.Dot(way, new(MathF.Cos(angle), MathF.Sin(angle))) > 0, "It points to where it runs.");
        _game.Run(seconds: 0.4);
        Assert.True(IsNearer(arrow, letter.Points.Count - 1, 0));

        _game.Click(_game.Find("Round 1"));
        Assert.Equal(1, calls);

        bool IsNearer(Node node, int point, int other) =>
            Vector2.Distance(GameDriver.PlaceOf(node), OnScreen(letter, point)) < Vector2.Distance(GameDriver.PlaceOf(node), OnScreen(letter, other));
    }

    [Fact]
    public void A_hand_shows_it_to_whoever_does_not_begin()
    {
        var hand = _game.Find<StrokeGuide>().Node.Find("Hand")!; // It always has one.
        _game.Run(seconds: 3);
        Assert.False(hand.Active);
        _game.RunUntil(() => hand.Active, 8, "the hand");
        _game.Press(OnScreen(Letter!, 0)); // It was waited for.
        _game.Run(seconds: 0.1);
        Assert.False(hand.Active);
        _game.Release();
    }

    [Theory]
    [InlineData(StrokeShape.Dot, 0, 0)]
    [InlineData(StrokeShape.VerticalDown, 0, -2)]
    [InlineData(StrokeShape.VerticalUp, 0, 2)]
    [InlineData(StrokeShape.HorizontalRight, 2, 0)]
    [InlineData(StrokeShape.HorizontalLeft, -2, 0.1f)]
    [InlineData(StrokeShape.DiagonalDown, 1, -2)]
    [InlineData(StrokeShape.DiagonalUp, -1, 2)]
    [InlineData(StrokeShape.Curved, 2, 0, 0.5f)]
    [InlineData(StrokeShape.Curved, 0, -2, 0.5f)]
    public void A_stroke_is_known_by_its_shape(StrokeShape shape, float x, float y, float bend = 0)
    {
        var way = new Vector2(x, y);
        var aside = Vector2.Normalize(new Vector2(-y, x + 0.001f)) * bend;
        Assert.Equal(shape, StrokeShapeInterpreter.InterpretStrokeShape([.. Enumerable.Range(0, 31).Select(i => (way * i / 30) + (aside * MathF.Sin(MathF.PI * i / 30)))]));
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 3)]
    [InlineData(2, 2)]
    [InlineData(3, 2)]
    [InlineData(4, 1)]
    public void Stars_fall_with_the_errors_for_each_stroke_and_practice_costs_none(int errors, int stars)
    {
        var model = new MrtModel(new LpTracing.Game { Rounds = { new LpTracing.Round { TargetWord = "i" }, new LpTracing.Round { TargetWord = "i", IsScoringRound = true } } });
        model.SetScoredStrokesCount(new Dictionary<string, int> { ["i"] = 2 });
        model.LogError();
        model.SetCurrentRoundIndex(1);
        for (var i = 0; i < errors; i++)
        {
            model.LogError();
        }

        Assert.Equal(stars, model.CalculateScore());
    }

    private int Lit => ((StarParade)_game.Find("Stars")).Lit;

    private IEnumerable<int> Results => _game.Network.Sent.Where(static request => request.Url.Contains("ActivitySession/End", StringComparison.Ordinal))
        .Select(static request => PsActivitySession.EndRequest.Parser.ParseFrom(request.Body).StarsEarned);

    /// <param name="slips">In the word, where they count.</param>
    private void WriteAll(int slips)
    {
        for (var letter = 0; letter < 3; letter++)
        {
            WaitForLetter();
            for (var slip = 0; letter == 1 && slip < slips; slip++)
            {
                _game.Press(OnScreen(Letter!, 0)); // It was waited for.
                _game.Step();
                MoveTo(new(20, 250));
                _game.Release();
                _game.Step();
            }

            Write(_game, Letter!); // The same.
            Assert.NotEqual(true, _game.TryFind("Knob")?.Find("Disc")?.Active); // Nobody waits there, or only dances.
        }

        _game.ClickWhenReady("Finish", 20);
        _game.RunUntil(() => _game.TryFind("Done") is { } done && _game.IsReady(done), 20, "the stars");
    }

    private static Vector2 OnScreen(LetterController letter, int point) =>
        Camera.Main.WorldToScreen(letter.Node.Position + new Vector3(letter.Points[point] * letter.Node.WorldScale, 0));

    private void WaitForLetter() => _game.RunUntil(static () => Letter is not null, 20, "a letter to write");

    private void MoveTo(Vector2 place)
    {
        _game.Move(place);
        _game.Step();
    }

    internal static void Write(GameDriver game, LetterController letter)
    {
        game.Press(OnScreen(letter, 0));
        game.Step();
        for (var i = 1; i < letter.Points.Count && letter.IsOpen; i++)
        {
            game.Move(OnScreen(letter, i));
            game.Step();
        }

        game.Release();
        game.Step();
    }
}

/// <summary>Writes whatever letter is open.</summary>
internal sealed class WritingChild : ISkill
{
    public bool Use(GameDriver game)
    {
        if (Scene.FindAll<LetterController>().FirstOrDefault(static letter => letter.IsOpen) is not { } letter)
        {
            return false;
        }

        TracingTests.Write(game, letter);
        return true;
    }
}
