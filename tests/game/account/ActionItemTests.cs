/*
 * Covers what may stand between the start and the learning path. The terms test has the service
 * ask for them according to a settings file, fails the gate for grown-ups once, passes it, and
 * starts a second game on the same home. The other test hands the handler an item that this
 * version is not expected to know.
 */
using App.AccountActionItems.Scripts;
using BuildVariant.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Account;

public sealed class ActionItemTests
{
    [Fact]
    public void A_grown_up_accepts_the_terms_before_the_first_page()
    {
        var shipped = new MemoryFolder();
        shipped.WriteText("BuildVariantSettings/build_variant_settings.json", """{ "terms_acceptance_enabled": true, "environment_config": { "production": {} } }""");
        using var home = new TestHome(options => options with { AsksForTerms = () => BuildVariantSystem.ReadSettings(shipped).TermsAcceptanceEnabled });
        using (var game = new FamilyVisit(home, isInstant: true))
        {
            game.RunUntilScene("TCPopup");
            game.Uncover();
            game.Click("Continue");
            game.AnswerGate(isRight: false);
            Assert.Null(game.TryFind("Accept"));

            game.Click("Continue");
            game.AnswerGate(isRight: true);
            game.Click("Accept");
            game.RunUntilScene("LearningPath_Ftue");
        }

        // Nobody is asked twice.
        using var next = new FamilyVisit(home, isInstant: true);
        // The first game is closed but the home is not, so the acceptance must have outlasted the
        // game.
        next.RunUntilScene("LearningPath_Ftue");
    }

    [Fact]
    public void What_this_version_does_not_know_keeps_nobody_from_playing()
    {
        using var home = new TestHome();
        using var game = new FamilyVisit(home, isInstant: true);
        game.RunUntilScene("LearningPath_Ftue");
        var items = new ActionItemsHandler([new AcAccount.ActionItem { Key = "is_survey_filled_in", Route = "/survey" }], GlobalContext.Need<Navigator>());
        // No step of the game runs in between, so the task must be finished when the call returns.
        Assert.True(items.ExecuteAllActionItem().IsCompletedSuccessfully);
    }
}
