using Zerin.Engine;

namespace App.OnboardingVideoPlayer.Scripts;

/// <summary>Plays one film from an address, and lets the child go on before its end.</summary>
public sealed class OnboardingVideo : Component
{
    public required VideoPlayer Player { get; init; }

    public required Button SkipButton { get; init; }

    /// <summary>The film has ended, or the child went on.</summary>
    public Action? OnDone { get; set; }

    public Action? OnErrorReceived { get; set; }

    public Action? OnStarted { get; set; }

    /// <summary>Starts at once. The context says where the film is shown.</summary>
    public void Init(string videoUrl, string context)
    {
        Log.Info($"A film begins: {context}");
        Player.Url = videoUrl;
        Player.Play();
    }

    protected override void OnEnable()
    {
        Player.Started += Start;
        Player.EndReached += End;
        Player.Failed += Fail;
        SkipButton.Clicked += Skip;
    }

    protected override void OnDisable()
    {
        Player.Started -= Start;
        Player.EndReached -= End;
        Player.Failed -= Fail;
        SkipButton.Clicked -= Skip;
    }

    private void Start() => OnStarted?.Invoke();

    private void End() => OnDone?.Invoke();

    private void Fail(string error) => OnErrorReceived?.Invoke();

    private void Skip()
    {
        Player.Stop();
        OnDone?.Invoke();
    }
}
