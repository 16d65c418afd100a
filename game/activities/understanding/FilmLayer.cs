using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Understanding;

/// <summary>A film on its own, which is seen only as long as it has something to show.</summary>
internal sealed class FilmLayer : UiNode
{
    private readonly Image _picture = new() { CornerRadius = Corner.Picture, TakesPointer = false, Alpha = 0 };
    private readonly VideoPlayer _player;

    public FilmLayer(Vector2 size) : base("Film")
    {
        Size = size;
        Add(_picture);
        _player = Add(new VideoPlayer { Target = _picture });
    }

    /// <summary>Ends with the film, also with one that can't be played.</summary>
    /// <param name="started">Its first picture is there.</param>
    public async Task Play(VideoClip clip, AudioSource sound, Action started, CancellationToken ct)
    {
        var ended = new TaskCompletionSource();
        (_player.Clip, _player.Sound) = (clip, sound);
        _player.Started += started;
        _player.EndReached += End;
        try
        {
            _player.Play();
            await ended.Task.WaitAsync(ct);
        }
        finally
        {
            _player.Started -= started;
            _player.EndReached -= End;
        }

        void End() => ended.TrySetResult();
    }

    public Tween FadeTo(float alpha, float seconds) => _picture.FadeTo(alpha, seconds);

    /// <summary>At once.</summary>
    public void Clear()
    {
        Tween.Kill(_picture);
        _picture.Alpha = 0;
        _player.Stop();
    }
}
