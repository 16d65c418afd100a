using App.Audio;
using App.Loading;
using App.OnboardingVideoPlayer.Scripts;
using App.StandaloneVideoPlayer.Scripts;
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
}
