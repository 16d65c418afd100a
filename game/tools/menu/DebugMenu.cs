using App.Audio;
using App.Loading;
using App.Tools.Panel;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.DebugMenu;

/// <summary>Buttons for other pages. Whoever leaves one of those is here again.</summary>
internal sealed class DebugMenu : Component
{
    /// <summary>The names of their scenes.</summary>
    public required IEnumerable<string> Pages { get; init; }

    /// <summary>Receives the buttons.</summary>
    public required UiNode Buttons { get; init; }

    protected override void OnStart()
    {
        foreach (var page in Pages)
        {
            Buttons.Children.Add(PanelEntry.Button(page, () => Open(page)));
        }

        Loop.Forget(GlobalContext.Need<ILoadingScreen>().HideFull());
    }

    private static void Open(string page)
    {
        GlobalContext.Need<IAudioPlayer>().StopBGM();
        Samples.Pages[page](GlobalContext.Need<Navigator>());
    }
}
