using App.Account;
using App.ActivityValidation.Scripts;
using App.DebugMenu;
using App.LearningPath.Tools;
using Kivo.Server;
using Kivo.Tests.LearningPath;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Tools;

public sealed class ToolTests : IDisposable
{
    private readonly TestHome _home = new(static options => options with { HasTools = true });

    public void Dispose() => _home.Dispose();

    [Fact]
    public void A_tester_gets_tickets_and_goes_ahead_on_the_path()
    {
        using var path = new PathVisit(_home);
        var (family, way) = (new LoginAndProfileDebugOptions { TicketAmount = -30 }, new LearningPathDebugMenu());
        var tickets = path.Tickets;
        Wait(path, family.AddSubtractTickets());
        Assert.Equal($"Success, total: {tickets - 30}", family.TicketMessage);
        Wait(path, way.SkipCurrentLesson());
        path.Run(seconds: 1);
        path.Arrive();
        Assert.NotNull(path.WaitingChest);
    }

    [Fact]
    public void Where_nobody_asked_for_tools_the_service_gives_no_tickets()
    {
        using var home = new TestHome();
        using var path = new PathVisit(home);
        var family = new LoginAndProfileDebugOptions();
        Wait(path, family.AddSubtractTickets());
        Assert.Equal("Failed to Add/Subtract tickets", family.TicketMessage);
    }

    [Fact]
    public void A_token_that_nobody_knows_signs_nobody_out()
    {
        using var path = new PathVisit(_home);
        var family = new LoginAndProfileDebugOptions { Token = "unknown" };
        var (token, child) = (family.AccountToken, GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid);
        Wait(path, family.LoginWithToken());
        Assert.Equal("Unable to login!", family.LoginMessage);
        Assert.Equal((token, child), (family.AccountToken, GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid));
    }

    [Fact]
    public void The_whole_course_is_loaded_and_what_is_missing_is_named()
    {
        using var path = new PathVisit(_home);
        DebugOptions.Create();
        path.Run(seconds: 0.5);
        _home.Service.Troubles.Add(new Trouble { At = "thumbnails/2", Status = 404 });
        Wait(path, new ActivitiesDebugOptions().GoToActivityValidationTool());
        path.RunUntilScene("ActivityValidation");
        path.Uncover();
        path.Click("Check");
        path.RunUntil(() => path.Find<OutputPanel>().Field.Words.Contains("Done", StringComparison.Ordinal), 60, "the end of the check");
        Assert.Contains("FAILED cid 2", path.Find<OutputPanel>().Field.Words);
        Assert.Contains("it has no picture for the path", path.Find<OutputPanel>().Field.Words);
        Assert.Contains("Success: 1/2", path.Find<OutputPanel>().Field.Words);
    }

    private static void Wait(GameDriver game, Task action) => game.RunUntil(() => action.IsCompleted, 30, "the tool");
}
