using App.Audio;
using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.UI;

/// <summary>A sign at the end of the last world, which says that there will be more.</summary>
public sealed class ComingSoonSignController : Component, IPointerDown
{
    private AssetHandle<AudioClip> _audioClip;
    private IAudioPlayer? _audioPlayer;
    private LearningPathInputModel? _inputModel;

    // A sign without a voice is never free to speak.
    private bool _isPlaying = true;

    public required string AudioAssetName { get; init; }

    public void OnPointerDown(PointerEvent e)
    {
        if (_inputModel is { AllowedInput: true })
        {
            Announce();
        }
    }

    public void Announce()
    {
        if (!_isPlaying && _audioClip.Result is { } clip)
        {
            Node.Punch(new(0.08f), 0.4f);
            Loop.Forget(Speak(clip, Token));
        }
    }

    protected override void OnStart()
    {
        _audioPlayer = GlobalContext.Need<IAudioPlayer>();
        _inputModel = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathInputModel>();
        Loop.Forget(Load());
    }

    protected override void OnDestroy()
    {
        _audioPlayer?.StopVoice();
        _audioClip.Release();
    }

    private async Task Load()
    {
        _audioClip = await AddressableHelpers.GetAssetByAddress<AudioClip>(AudioAssetName);
        _isPlaying = !_audioClip.Succeeded;
        if (!IsAlive)
        {
            _audioClip.Release();
        }
    }

    private async Task Speak(AudioClip clip, CancellationToken ct)
    {
        _isPlaying = true;
        _audioPlayer?.PlayVoice(clip);
        await Loop.Delay((int)MathF.Ceiling(clip.Length * 1000), ct);
        _isPlaying = false;
    }
}
