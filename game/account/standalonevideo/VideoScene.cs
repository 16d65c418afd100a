using App.Audio;
using App.Loading;
using App.NavigationObjects;
using App.OnboardingVideoPlayer.Scripts;
using App.StandaloneVideoPlayer.Scripts;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account.StandaloneVideo;

/// <summary>A page that is nothing but a film, for grown-ups.</summary>
public static class VideoScene
{
    public const string Name = "StandaloneVideoPlayer";

    public static IEnumerable<Node> Build()
    {
        var film = OnboardingVideoTemplate.Build(canWind: true);
        var entry = new VideoEntry
        {
            Navigator = GlobalContext.Need<Navigator>(),
            LoadingScreen = GlobalContext.Need<ILoadingScreen>(),
            AudioPlayer = GlobalContext.Need<IAudioPlayer>(),
            VideoWrapper = film.Need<OnboardingVideo>().VideoPlayerWrapper,
        };
        return [new Node("Camera", new Camera()), film, new Node("Video", entry)];
    }

    /// <summary>With the parents' film, before the path.</summary>
    public static async Task OpenSample(Navigator navigator)
    {
        var (path, addresses) = (await GlobalContext.Need<AccountModel>().GetParentOnboardingPath().WaitAsync(Application.RunToken), GlobalContext.Need<ApiUrl>());
        navigator.PushNamed("Video", new VideoNavigationParams { VideoUrl = addresses.GetCdnUrl(path), NextScene = "LearningPathBridge", ShowLoadingScreen = true });
    }
}
