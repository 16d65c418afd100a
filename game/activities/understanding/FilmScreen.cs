using System.Numerics;
using Zerin.Engine;

namespace App.Activities.Understanding;

/// <summary>
/// Shows one film after another, or what lies behind them. Each comes into view over the one before, so that nothing
/// flashes between them.
/// </summary>
internal sealed class FilmScreen : UiNode
{
    private readonly float _fadeSeconds;
    private readonly FilmLayer[] _layers;
    private FilmLayer _shown;

    /// <param name="fadeSeconds">None where one and the same figure is in all films.</param>
    public FilmScreen(Vector2 size, float fadeSeconds) : base("Films")
    {
        Size = size;
        _fadeSeconds = fadeSeconds;
        _layers = [new(size), new(size)];
        _shown = _layers[0];
        Array.ForEach(_layers, Children.Add);
    }

    /// <summary>The first picture of a film is there.</summary>
    public event Action? Started;

    /// <summary>Ends with the film, whose last picture stays. One that is missing has no length.</summary>
    public async Task Play(VideoClip? clip, AudioSource sound, CancellationToken ct)
    {
        if (clip is null)
        {
            return;
        }

        var before = _shown;
        _shown = Array.Find(_layers, layer => layer != before)!; // There are two.
        _shown.SiblingIndex = ChildCount - 1;
        var shown = _shown;
        await shown.Play(clip, sound, Appear, ct);

        void Appear()
        {
            Started?.Invoke();
            shown.FadeTo(1, _fadeSeconds).OnComplete(before.Clear);
        }
    }

    public void FadeOut() => _shown.FadeTo(0, _fadeSeconds);

    /// <summary>Ends the film, if one is playing.</summary>
    public void Clear() => Array.ForEach(_layers, static layer => layer.Clear());
}
