using System.Numerics;
using App.Audio;
using App.LearningPath.Scripts;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Worlds;

/// <summary>A thing beside the way that hops when it is tapped, and says what it is where there is a voice for it.</summary>
internal sealed class Speaking : Component, IPointerClick
{
    private AssetHandle<AudioClip> _voice;
    private Vector2 _scale;

    /// <summary>Name of an emoji. What it shows is its last word: a tropical-fish is a fish.</summary>
    public required string Picture { get; init; }

    public void OnPointerClick(PointerEvent e)
    {
        var path = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY);
        if (!e.IsDragging && path.Need<LearningPathInputModel>().AllowedInput)
        {
            Node.Scale = _scale;
            Node.Punch(_scale * 0.12f, 0.4f, vibrato: 4);
            Loop.Forget(Speak());
        }
    }

    protected override void OnStart() => _scale = Node.Scale;

    protected override void OnDestroy() => _voice.Release();

    private async Task Speak()
    {
        var word = Picture.Split('-')[^1];
        if (new[] { $"voice_word_{word}", $"voice_name_{word}" }.FirstOrDefault(Assets.Exists) is not { } address)
        {
            UiSounds.Play(UiSounds.Press);
            return;
        }

        if (!_voice.IsValid)
        {
            _voice = Assets.Load<AudioClip>(address);
        }

        if (await _voice is { } clip && IsAlive)
        {
            GlobalContext.Need<IAudioPlayer>().PlayVoice(clip);
        }
    }
}
