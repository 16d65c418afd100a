using App.Account;
using App.Activities.Frame;
using App.Audio;
using App.Core.Startup;
using App.ErrorHandler.Scripts.Interface;
using App.Hamster.Engine;
using App.Hamster.Scripts.Engine;
using App.Hamster.Scripts.Kivo;
using App.Loading;
using App.UI.Kit;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

[assembly: Scenes<App.Hamster.HamsterScene>]

namespace App.Hamster;

/// <summary>The hamster's room. What stands in it depends on the window and comes when the board is known.</summary>
public sealed class HamsterScene : IScenes
{
    public static void Register()
    {
        Samples.RegisterPage("Hamster", Build);
        Samples.RegisterPage("HamsterMapTest", static () => HamsterMapTest.Build(GlobalContext.Need<ILoadingScreen>()));
    }

    private static IEnumerable<Node> Build()
    {
        var services = GlobalContext.Context;
        var (navigator, loadingScreen) = (services.Need<Navigator>(), services.Need<ILoadingScreen>());
        var controls = new UiNode("Controls", new Canvas { Order = 50 });
        var music = new HamsterMusicPlayer { AudioPlayer = services.Need<IAudioPlayer>() };
        var room = new HamsterEntryPoint
        {
            Api = services.Need<IApi>(),
            Family = services.Need<AccountModel>().ProfileModel,
            Analytics = services.Need<AnalyticService>(),
            Navigator = navigator,
            LoadingScreen = loadingScreen,
            Way = new WayBack(navigator, loadingScreen, services.Need<IErrorHandlerService>()),
            Music = music,
            Controls = controls,
        };
        return
        [
            new Node("Camera", new Camera()),
            new Node("Ground", new HamsterGround { Size = Screen.Size, SortingLayer = Layers.Background }),
            controls,
            new Node("Room", music, room),
        ];
    }
}
