using App.Loading;
using App.Start;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Ui;

public sealed class ControlTests
{
    private const float SmallestTarget = 96;

    [Theory]
    [InlineData("Kit")]
    [InlineData("Hud")]
    [InlineData("Error")]
    [InlineData("Terms")]
    [InlineData("ParentGate")]
    [InlineData("Options")]
    public void Small_fingers_hit_every_control(string scene)
    {
        using var game = new JudgedGame(static devices => devices with { Folders = Folders.InMemory() with { Shipped = SampleStage.Shipped } });
        GameSetup.Register();
        Scene.Load(scene);
        game.RunUntil(static () => GlobalContext.Context.Find<ILoadingScreen>() is not null && Scene.FindAll<Control>().Any(static control => control.IsActive));
        game.Run(1);

        var small = Scene.FindAll<Control>(alsoInactive: true)
            .Where(static control => control.Node.GetAbove<CanvasGroup>() is not { TakesPointer: false })
            .Where(static control => control.Node is UiNode { BoxSize: var size } && MathF.Min(size.X, size.Y) < SmallestTarget);
        Assert.Empty(small.Select(static control => $"{control.Node} {((UiNode)control.Node).BoxSize}"));
    }

    [Fact]
    public void No_letter_is_cut_at_the_edge_of_a_list()
    {
        const int Height = 400;
        using var game = new SampleStage(static () =>
        [
            new UiNode("Screen", new Canvas(), new Plate { Radius = 0, Fill = Palette.Cream }) { Children = { new ScrollList("List", new(600, Height)) { Ground = Palette.Cream } } },
        ]);
        var list = (ScrollList)game.Find("List");
        for (var i = 0; i < 12; i++)
        {
            list.Content.Children.Add(new Text($"Line {i}", 60) { Words = "Ễ gỵ Ấ", Size = new(0, 60) });
        }

        game.Run(0.1);
        for (var place = 0.8f; place > 0.5f; place -= 0.03f)
        {
            list.Scroll.NormalisedPosition = new(0, place);
            game.Run(0.1);
            using var picture = game.TakePicture();
            var row = picture.Width * 4;
            var pixels = picture.ReadPixels();
            var ground = pixels[..row];
            Assert.Equal(ground, pixels.AsSpan(((picture.Height - Height) / 2) * row, row));
            Assert.Equal(ground, pixels.AsSpan((((picture.Height + Height) / 2) - 1) * row, row));
        }
    }

    [Fact]
    public void A_list_scrolls_with_the_arrow_keys()
    {
        using var game = new SampleStage(static () => [new UiNode("Screen", new Canvas()) { Children = { new ScrollList("List", new(600, 400)) } }]);
        var list = (ScrollList)game.Find("List");
        list.Content.Children.Add(new UiNode("Long text") { Size = new(0, 2000) });
        game.Run(0.1);
        game.Key(Key.Down, seconds: 0.5);
        game.Run(0.5);
        Assert.InRange(list.Content.At.Y, 300, 1000);
        game.Key(Key.Up, seconds: 1);
        game.Run(0.5);
        Assert.Equal(0, list.Content.At.Y, tolerance: 1f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_button_answers_in_the_step_of_the_touch(bool canBeUsed)
    {
        using var game = new SampleStage(() => [new UiNode("Screen", new Canvas()) { Children = { new RoundButton("Go", Icon.Check) { Interactable = canBeUsed } } }]);
        game.Run(0.5);
        var go = (RoundButton)game.Find("Go");
        var clicks = 0;
        go.Clicked += () => clicks++;
        var (face, body) = (go.Face.Position, go.Face.Parent!.Position);

        game.Press(go);
        Assert.Equal(canBeUsed, go.Face.Position.Y < face.Y);
        Assert.Equal(canBeUsed, go.Face.Parent.Position == body);

        game.Release();
        game.Run(1);
        Assert.Equal(canBeUsed ? 1 : 0, clicks);
        Assert.Equal(face.Y, go.Face.Position.Y, 1f);
    }

    [Fact]
    public void A_button_that_is_switched_off_while_its_group_rests_looks_so_afterwards()
    {
        var group = new CanvasGroup();
        using var game = new SampleStage(() => [new UiNode("Screen", new Canvas(), group) { Children = { new RoundButton("Go", Icon.Check) { Tone = Tone.Go } } }]);
        game.Run(0.1);
        var go = (RoundButton)game.Find("Go");
        group.Interactable = false;
        game.Run(0.1);
        go.Interactable = false;
        group.Interactable = true;
        game.Run(0.1);
        Assert.Equal(Tone.Disabled.Face, go.Face.Need<Plate>().Fill);
    }
}
