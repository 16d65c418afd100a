using App.UI.Kit;
using App.UI.Popups;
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

    [Fact]
    public void The_scene_stays_dim_between_two_popups_that_follow_each_other()
    {
        var (score, tickets) = (new Popup("Score", new(600)), new Popup("Tickets", new(600)) { Active = false });
        using var game = new SampleStage(() => [score, tickets]);
        game.Run(1);
        Assert.Equal(1, Dim(score));

        (score.Active, tickets.Active) = (false, true);
        game.Step();
        Assert.Equal(1, Dim(tickets));

        tickets.Active = false;
        game.Run(1);
        score.Active = true;
        game.Step();
        Assert.InRange(Dim(score), 0, 0.5f);
    }

    private static float Dim(Popup popup) => popup.Background.Node.Need<CanvasGroup>().Alpha;
}
