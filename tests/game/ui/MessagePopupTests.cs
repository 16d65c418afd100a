using Zerin.Engine;

namespace Kivo.Tests.Ui;

public sealed class MessagePopupTests
{
    [Fact]
    public void A_message_runs_its_actions_in_order_and_goes()
    {
        using var game = new SampleStage();
        var done = "";
        var popup = new PopupController(new NodeTemplate("Message", MessagePopupTemplate.Build), "Microphone", "May we listen?", null);
        popup.AddAction(() => done += "a");
        popup.AddAction(() => done += "b");
        popup.Show();
        game.Run(0.5);
        Assert.True(game.Reads("May we listen?"));

        game.Click("OK");
        game.Run(0.1);
        Assert.Equal("ab", done);
        Assert.False(game.Reads("May we listen?"));
    }
}
