/*
 * Shows a column of buttons that open the rating, feedback and help pages outside the started
 * game. Build returns the page at once with the buttons inactive, while StartServices makes and
 * binds a small part of what Bootloader does, in a similar order, and activates them at the end.
 */
using App.Account;
using App.CoreServices.Identity;
using App.Feedback.Scripts;
using App.RateThisApp.Scripts;
using App.UI.Kit;
using BuildVariant.Scripts;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.Start;

/// <summary>
/// A button for everything that parents are asked, with the real services behind it. The page for an old version is one of the
/// started game: <c>--scene OutOfDateMobile</c>.
/// </summary>
internal static class ParentSample
{
    /// <summary>
    /// An iterator: nothing in it runs, not even the start of the services, until the result is
    /// enumerated.
    /// </summary>
    public static IEnumerable<Node> Build()
    {
        var buttons = new UiNode("Buttons", new Column { Spacing = 24 })
        {
            Anchors = Anchors.Fill,
            Children =
            {
                Opens("Rating", () => RateThisAppUtility.ShowRateThisApp(null)),
                Opens("Feedback and help", () => FeedbackUtility.ShowFeedbackHelpCenter(null)),
                Opens("Feedback", () => FeedbackUtility.ShowFeedback(null)),
                Opens("Help", () => FeedbackUtility.ShowHelpCenter(null)),
            },
        };
        // Keeps the buttons out of use until the services they rely on are bound.
        buttons.Active = false;
        Loop.Forget(StartServices(buttons, Application.RunToken));
        yield return new UiNode("Sky", new Canvas(), new Plate { Radius = 0, Fill = Ink.Down(0, Screen.Height, Palette.TintSky, Palette.Cream) }) { Children = { buttons } };
    }

    private static PillButton Opens(string name, Func<Task> open)
    {
        var button = new PillButton(name, 640) { Words = name, Tone = Tone.Quiet };
        button.Clicked += () => Loop.Forget(open());
        return button;
    }

    private static async Task StartServices(Node buttons, CancellationToken ct)
    {
        await BuildVariantSystem.Init().WaitAsync(ct);
        var endpoints = await ServerChoice.FindEndpoints(new BootstrapApi()).WaitAsync(ct);
        var identity = new IdentityModel();
        IApi api = new Api(endpoints, identityModel: identity);
        var analytics = new AnalyticService(api, endpoints, new CrashlyticsService());
        analytics.Start();
        var context = GlobalContext.Context;
        context.Bind<IApi>(api);
        context.Bind<AnalyticService>(analytics);
        context.Bind<AccountModel>(new AccountModel(api, analytics, identity));
        context.Bind<RateAppService>(new RateAppService());
        context.Bind<FeedbackService>(new FeedbackService());
        // Takes IApi from the context, so it must follow the bindings above.
        await Bootloader.Bootloader.ResourceEnumerate(ct);
        // Reached only if all steps before it succeed; after a failure the buttons stay inactive.
        buttons.Active = true;
    }
}
