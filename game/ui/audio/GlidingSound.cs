using Zerin.Engine;

namespace App.UI.Audio;

/// <summary>
/// A sound without an end that follows a movement: the voice of a stroke, a pen on paper. Silent until it is made louder;
/// volume and pitch glide, so that nothing clicks.
/// </summary>
/// <param name="address">A clip whose end meets its beginning.</param>
public sealed class GlidingSound(string address) : Component
{
    private const float VolumePerSecond = 7;
    private const float PitchPerSecond = 2.5f;

    private readonly AudioSource _source = new() { Loop = true, Volume = 0, Group = AudioMixer.Default.Find("SFX") };
    private AssetHandle<AudioClip> _clip;

    /// <summary>Where it glides to, from 0 to 1.</summary>
    public float Volume { get; set; }

    /// <summary>Where it glides to, as a factor.</summary>
    public float Pitch { get; set; } = 1;

    protected override void OnCreate()
    {
        Node.Add(_source);
        _source.Pitch = Pitch;
        Loop.Forget(Load(Token));
    }

    protected override void OnUpdate()
    {
        _source.Volume = Moves.Towards(_source.Volume, Volume, VolumePerSecond * Time.DeltaTime);
        _source.Pitch = Moves.Towards(_source.Pitch, Pitch, PitchPerSecond * Time.DeltaTime);
        if (_source.Volume > 0)
        {
            _source.UnPause();
        }
        else
        {
            _source.Pause();
        }
    }

    protected override void OnDestroy() => _clip.Release();

    private async Task Load(CancellationToken ct)
    {
        _clip = Assets.Load<AudioClip>(address);
        _source.Clip = await _clip.Wait().WaitAsync(ct);
        _source.Play();
    }
}
