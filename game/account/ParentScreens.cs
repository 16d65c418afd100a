/*
 * Registers the pages, templates and samples meant for parents, called at the end of
 * AccountScenes.Register. The two Build methods are handed over uncalled and look up their
 * services in GlobalContext only when they run, so registering them needs no service yet.
 */
using App.Account.Options;
using App.Account.Prompts;
using App.KillSwitch.Scripts;
using App.Loading;
using App.ParentSection.Scripts;
using App.UI.Kit;
using App.Utilities;
using Kivo.Analytics;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account;

/// <summary>Names what is for parents: options, questions, their web page and the one for games that are too old.</summary>
internal static class ParentScreens
{
    public static void Register()
    {
        Samples.RegisterPage(OutOfDateMobile.SceneName, BuildOutOfDate);
        Samples.RegisterPage(ParentSectionWebviewProxy.SceneName, BuildParentSection);
        Assets.Register(OptionsMenuTemplate.Address, new NodeTemplate("OptionsMenu", OptionsMenuTemplate.Build));
        PromptTemplates.Register();
        Samples.Register("Options", OptionsSample.Build);
        Samples.RegisterPage("OptionsMenuTest", OptionsSample.BuildPage);
    }

    /// <summary>
    /// ApiUrl, ILoadingScreen and AnalyticService must be bound before this runs. Each call makes
    /// new nodes.
    /// </summary>
    private static IEnumerable<Node> BuildOutOfDate() =>
    [
        new Node("Camera", new Camera()),
        new Node("Out of date", new OutOfDateMobile
        {
            Addresses = GlobalContext.Need<ApiUrl>().External,
            LoadingScreen = GlobalContext.Need<ILoadingScreen>(),
            Analytics = new KillSwitchAnalytics(GlobalContext.Need<AnalyticService>()),
        }),
    ];

    /// <summary>
    /// Needs Navigator and ILoadingScreen to be bound by the time it runs.
    /// </summary>
    private static IEnumerable<Node> BuildParentSection() =>
    [
        new Node("Camera", new Camera()),
        new Node("Parent section", new ParentSectionWebviewProxy
        {
            Navigator = GlobalContext.Need<Navigator>(),
            LoadingScreen = GlobalContext.Need<ILoadingScreen>(),
        }),
    ];
}
