using App.UI.Kit;
using App.UI.ParentGate;
using Kivo.Tests.Ui;
using Zerin.Engine;

namespace Kivo.Tests.Account;

public sealed class ParentGateTests : IDisposable
{
    private readonly SampleStage _game = new(height: 180);
    private readonly ParentGateOpener _opener = new();

    public void Dispose()
    {
        _opener.Release();
        _game.Dispose();
    }

    [Theory]
    [InlineData("product", "OK", true)]
    [InlineData("product", "enter", true)]
    [InlineData("1", "OK", false)]
    [InlineData("999", "OK", false)]
    [InlineData("", "OK", false)]
    [InlineData("", "Close", false)]
    [InlineData("product", "Close", false)]
    [InlineData("product", "beside", false)]
    [InlineData("product", "escape", false)]
    public void Only_the_product_opens_the_gate(string typed, string end, bool opens)
    {
        var answer = Open();
        _game.Type(typed == "product" ? _game.ReadProduct() : typed);
        if (end is "enter" or "escape")
        {
            _game.Key(end == "enter" ? Key.Enter : Key.Escape);
        }
        else if (end == "beside")
        {
            _game.Click(new System.Numerics.Vector2(100, 500));
        }
        else
        {
            _game.Click(end);
        }

        _game.Run(0.5);
        Assert.True(answer.IsCompletedSuccessfully);
        Assert.Equal(opens, answer.GetAwaiter().GetResult());
        Assert.Null(_game.TryFind("Gate"));
    }

    [Fact]
    public void Who_has_no_keyboard_taps_the_digits_and_is_asked_twice()
    {
        var answer = Open();
        for (var times = 0; times < 2; times++)
        {
            Assert.False(answer.IsCompleted);
            Tap($"9{TypingKeys.Eraser}{_game.ReadProduct()}");
            _game.Click(GameDriver.PlaceOf(_game.Find("5")) + new System.Numerics.Vector2(0, -58)); // Between two rows.
            _game.Click("OK");
            _game.Run(0.5);
        }

        Assert.True(answer.IsCompletedSuccessfully && answer.GetAwaiter().GetResult());
    }

    [Fact]
    public void A_child_who_always_taps_the_same_digits_never_gets_through()
    {
        for (var times = 0; times < 200; times++)
        {
            var answer = Open();
            while (!answer.IsCompleted)
            {
                Tap("12");
                _game.Click("OK");
                _game.Run(0.6);
            }

            Assert.False(answer.GetAwaiter().GetResult());
        }
    }

    [Fact]
    public void A_double_click_leaves_it_open()
    {
        var answer = _opener.Ask();
        _game.RunUntil(() => _game.TryFind("Gate") is not null);
        _game.Run(0.1);
        _game.Click(new System.Numerics.Vector2(1800, 500));
        _game.Run(0.5);
        _game.Type(_game.ReadProduct());
        _game.Key(Key.Enter);
        _game.Run(0.5);
        Assert.True(answer.IsCompletedSuccessfully && answer.GetAwaiter().GetResult());
    }

    [Fact]
    public void A_double_click_closes_it_and_nothing_else()
    {
        var behind = 0;
        var canvas = new UiNode("Behind", new Canvas()) { Children = { new UiNode("Button", new Button()) { Anchors = Anchors.Fill } } };
        canvas.SetParent(null);
        canvas.GetBelow<Button>()!.Clicked += () => behind++; // Made just now.
        var answer = Open();
        var close = GameDriver.PlaceOf(_game.Find("Close"));
        _game.Click(close);
        _game.Run(0.25);
        _game.Click(close);
        Assert.Equal((true, 0), (answer.IsCompletedSuccessfully, behind));
        _game.Run(0.5);
        _game.Click(close);
        Assert.Equal(1, behind);
    }

    [Fact]
    public void Who_asks_while_it_is_open_or_loses_it_hears_no()
    {
        var answer = _opener.Ask();
        var second = _opener.Ask();
        _game.RunUntil(() => _game.TryFind("Gate") is not null);
        Assert.True(second.IsCompletedSuccessfully);

        _opener.Release();
        _game.Run(0.1);
        Assert.True(answer.IsCompletedSuccessfully);
        Assert.False(answer.GetAwaiter().GetResult() || second.GetAwaiter().GetResult());
    }

    [Fact]
    public void A_child_who_taps_at_random_for_ten_minutes_never_gets_through()
    {
        const int Taps = 3000;
        var (chance, answers) = (new Random(7), new List<Task<bool>> { _opener.Ask() });
        for (var tap = 0; tap < Taps; tap++)
        {
            // Half of the taps hit something that looks like a button.
            var buttons = Scene.FindAll<Button>().Where(static button => button.IsActive).ToList();
            _game.Click(buttons.Count > 0 && chance.Next(2) == 0
                ? GameDriver.PlaceOf(buttons[chance.Next(buttons.Count)].Node)
                : new(chance.Next(1920), chance.Next(1080)));
            _game.Type(((char)chance.Next('a', 'z')).ToString());
            _game.Step(10);
            if (answers[^1].IsCompleted)
            {
                answers.Add(_opener.Ask());
            }
        }

        Assert.InRange(answers.Count, 300, Taps);
        Assert.DoesNotContain(answers, static answer => answer is { IsCompleted: true } && answer.GetAwaiter().GetResult());
    }

    private Task<bool> Open()
    {
        var answer = _opener.Ask();
        _game.RunUntil(() => _game.TryFind("Gate") is not null);
        _game.Run(0.5);
        return answer;
    }

    private void Tap(string keys)
    {
        foreach (var key in keys)
        {
            _game.Click($"{key}");
        }
    }
}
