using App.Audio;
using App.Loading;
using App.NavigationObjects;
using App.OnboardingVideoPlayer.Scripts;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.StandaloneVideoPlayer.Scripts;

/// <summary>Plays the film that the page was opened with. However it ends, the next page takes its place.</summary>
public sealed class VideoEntry : Component
{
    private bool _isLeaving;

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required VideoPlayerWrapper VideoWrapper { get; init; }

    // Nobody opens it without a film.
    protected override void OnStart() => Loop.Forget(Play((VideoNavigationParams)Navigator.TopItem.Args!));

    private async Task Play(VideoNavigationParams film)
    {
        VideoWrapper.OnVideoCompleteEvent += GoOn;
        VideoWrapper.OnVideoSkipEvent += GoOn;
        VideoWrapper.OnVideoErrorReceived += () =>
        {
            Log.Error($"Error while trying to load {film.VideoUrl}. Going to next scene.");
            GoOn();
        };
        await LoadingScreen.HideFull().WaitAsync(Token);
        VideoWrapper.UseAudioSource(AudioPlayer.GetVideoAudioSource());
        VideoWrapper.LoadVideo(film.VideoUrl, film.AreaOfApp);

        void GoOn() => Loop.Forget(GoToNextScene(film));
    }

    private async Task GoToNextScene(VideoNavigationParams film)
    {
        if (_isLeaving)
        {
            return;
        }

        _isLeaving = true;
        if (film.ShowLoadingScreen)
        {
            await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        }

        Navigator.PushAndReplaceNamed(film.NextScene);
    }
}
