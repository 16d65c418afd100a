using Zerin.Engine;

namespace App.SplashScreen;

/// <summary>
/// Plays the logo, while the game starts behind it, and fades it out. A logo that can't be shown holds nobody up.
/// </summary>
public sealed class SplashScreen : Component
{
    private const string LogoFile = "logo/logo.film";
    private const string Ended = "video_ended";
    private const int StartScene = 1;

    private bool _hasEnded;

    public required VideoPlayer Video { get; init; }

    public required Animator Fade { get; init; }

    protected override void OnStart()
    {
        Video.EndReached += VideoEnded;
        Video.Failed += _ => VideoEnded();
        Video.Url = $"{Folders.Current.Shipped.Path}/{LogoFile}";
        Loop.Forget(Play());
    }

    /// <summary>Called by the fade when nothing is to be seen any more.</summary>
    public void OnFadeOutComplete() => Node.Destroy();

    private async Task Play()
    {
        // Nothing comes before the first picture.
        await Loop.EndOfFrame();
        Video.Play();
        Scene.KeepAcrossLoads(Node);
        Scene.Load(StartScene);
    }

    private void VideoEnded()
    {
        if (!_hasEnded)
        {
            _hasEnded = true;
            Fade.SetTrigger(Ended);
        }
    }
}
