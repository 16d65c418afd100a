using App.Audio;
using App.Loading;
using App.NavigationObjects;
using App.OnboardingVideoPlayer.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.StandaloneVideoPlayer.Scripts;

/// <summary>Plays the film that the page was opened with. However it ends, the next page takes its place.</summary>
public sealed class VideoEntry : Component
{
    private bool _isLeaving;

    public required VideoPlayerWrapper VideoWrapper { get; init; }

    protected override void OnStart()
    {
        var navigator = GlobalContext.Need<Navigator>();
        Loop.Forget(Play(navigator, (VideoNavigationParams)navigator.TopItem.Args!)); // Nobody opens it without a film.
    }

    private async Task Play(Navigator navigator, VideoNavigationParams film)
    {
        VideoWrapper.OnVideoCompleteEvent += GoOn;
        VideoWrapper.OnVideoSkipEvent += GoOn;
        VideoWrapper.OnVideoErrorReceived += () =>
        {
            Log.Error($"Error while trying to load {film.VideoUrl}. Going to next scene.");
            GoOn();
        };
        await GlobalContext.Need<ILoadingScreen>().HideFull().WaitAsync(Token);
        VideoWrapper.UseAudioSource(GlobalContext.Need<IAudioPlayer>().GetVideoAudioSource());
        VideoWrapper.LoadVideo(film.VideoUrl, film.AreaOfApp);

        void GoOn() => Loop.Forget(GoToNextScene(navigator, film));
    }

    private async Task GoToNextScene(Navigator navigator, VideoNavigationParams film)
    {
        if (_isLeaving)
        {
            return;
        }

        _isLeaving = true;
        if (film.ShowLoadingScreen)
        {
            await GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        }

        navigator.PushAndReplaceNamed(film.NextScene);
    }
}
