using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine.Tests;

public sealed class TextTests : IDisposable
{
    private readonly GameDriver _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_text_breaks_between_words_and_grows_by_whole_lines()
    {
        var label = new Label { Text = "one two three", FontSize = 100 };
        var line = label.Measure();
        var word = new Label { Text = "three", FontSize = 100 }.Measure();
        Assert.Equal(line.Y * 3, label.Measure(word.X).Y, 0.01f);
        Assert.Equal(word.X, label.Measure(word.X).X, 0.01f);
        Assert.Equal(line * 0.5f, new Label { Text = "one two three", FontSize = 50 }.Measure());
    }

    [Fact]
    public void A_text_that_is_too_long_is_made_smaller_until_its_words_fit()
    {
        var label = new Label { Text = "Supercalifragilistic words", FontSize = 100, ShrinksToFit = true };
        _ = new UiNode("box", new Canvas(), label) { Size = new(300, 120) };
        var place = label.LaidOut.Place;
        Assert.InRange(place.Width, 280, 300.1f);
        Assert.InRange(label.LaidOut.CaretHeight, 20, 60);
    }

    [Fact]
    public void A_centred_text_leaves_no_word_alone_in_its_last_line()
    {
        var label = new Label { Text = "play play play play", FontSize = 100 };
        _ = new UiNode("box", new Canvas(), label) { Size = new(new Label { Text = "play play play", FontSize = 100 }.Measure().X + 5, 400) };
        Assert.Equal(new Label { Text = "play play", FontSize = 100 }.Measure().X, label.LaidOut.Place.Width, 0.01f);
    }

    [Fact]
    public void Letters_typed_with_separate_marks_take_the_room_of_whole_ones()
    {
        var whole = new Label { Text = "Nguyễn" };
        var inParts = new Label { Text = "Nguye\u0302\u0303n" };
        Assert.Equal(whole.Measure(), inParts.Measure());
        Assert.Equal(new Label { Text = "Nguyen" }.Measure().X, whole.Measure().X, 2f);
    }

    [Theory]
    [InlineData("Zoë", "Zoë")]
    [InlineData("\u05D0\u05D1\u05D2", "\u05D2\u05D1\u05D0")]
    [InlineData("Mia \u05D0\u05D1 \u05D2, 7", "Mia \u05D2 \u05D1\u05D0, 7")]
    [InlineData("\u0644\u064E\u064A", "\u064A\u0644\u064E")]
    public void Names_that_run_to_the_left_are_shown_so(string typed, string seen) => Assert.Equal(seen, RightToLeft.Arrange(typed));

    [Fact]
    public void A_start_opens_no_font_of_the_computer() =>
        // There may be thousands. With its next version the library looks through all of them before it reads the first font of ours.
        Assert.True(!OperatingSystem.IsLinux() || SKFontManager.Default.FontFamilyCount <= 1);

    [Fact]
    public void Bytes_that_are_no_font_give_none() => Assert.Null(Font.Read("broken", "no font"u8));

    [Fact]
    public void A_text_that_stays_the_same_is_laid_out_once()
    {
        var label = new Label { Text = "still" };
        _ = new UiNode("box", new Canvas(), label);
        Assert.Equal(0, Memory.TakenBy(() =>
        {
            _ = label.LaidOut;
            label.Measure();
        }));
    }

    [Fact]
    public void A_text_in_the_world_begins_ends_or_has_its_middle_at_its_node()
    {
        var node = new Node("text", new Label { Text = "word", Align = TextAlign.Left }) { LocalPosition = new(3, 2, 0) };
        var label = node.Need<Label>();
        Assert.Equal(new Vector2(3, 2), new(label.Bounds.Left, label.Bounds.Centre.Y));
        label.Align = TextAlign.Right;
        Assert.Equal(3, label.Bounds.Right, 0.001f);
        label.Align = TextAlign.Centre;
        Assert.Equal(3, label.Bounds.Centre.X, 0.001f);
    }
}
