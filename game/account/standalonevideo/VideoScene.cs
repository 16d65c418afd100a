using App.OnboardingVideoPlayer.Scripts;
using Zerin.Engine;

namespace App.StandaloneVideoPlayer.Scripts;

/// <summary>A page that is nothing but a film, for grown-ups.</summary>
public static class VideoScene
{
    public const string Name = "StandaloneVideoPlayer";

    public static IEnumerable<Node> Build()
    {
        var film = OnboardingVideoTemplate.Build(canWind: true);
        return [new Node("Camera", new Camera()), film, new Node("Video", new VideoEntry { VideoWrapper = film.Need<OnboardingVideo>().VideoPlayerWrapper })];
    }
}
