using System.Numerics;
using Zerin.Engine;

namespace App.ZuvudAzazova.Scripts.Engine;

/// <summary>The stroke sings: higher as the letter grows, and louder the faster the finger goes. At rest it is silent.</summary>
internal sealed class StrokeVoice : Component
{
    private const string Tone = "tracing_tone";
    private const float LowestPitch = 0.75f;
    private const float PitchRange = 1.1f;
    private const float PitchPerSecond = 2.5f;

    // Loud enough from there on, in units a second.
    private const float FullSpeed = 5;
    private const float VolumePerSecond = 7;

    private readonly AudioSource _source = new() { Loop = true, Volume = 0, Group = AudioMixer.Default.Find("SFX") };
    private AssetHandle<AudioClip> _tone;
    private Vector2 _place;
    private float _pitch = LowestPitch;
    private float _speed;

    /// <summary>The letter that is being written, if any.</summary>
    public LetterController? Letter { get; set; }

    /// <param name="share">How much of the letter is written.</param>
    public void Follow(float share) => _pitch = LowestPitch + (PitchRange * share);

    protected override void OnCreate()
    {
        Node.Add(_source);
        Loop.Forget(Load(Token));
    }

    protected override void OnUpdate()
    {
        var place = Letter?.Knob ?? _place;
        _speed = float.Lerp(_speed, Vector2.Distance(place, _place) / Time.DeltaTime, 0.3f);
        _place = place;
        var volume = Letter is { IsHeld: true } ? Math.Clamp(_speed / FullSpeed, 0, 1) : 0;
        _source.Volume = Moves.Towards(_source.Volume, volume, VolumePerSecond * Time.DeltaTime);
        _source.Pitch = Moves.Towards(_source.Pitch, _pitch, PitchPerSecond * Time.DeltaTime);
    }

    protected override void OnDestroy() => _tone.Release();

    private async Task Load(CancellationToken ct)
    {
        _tone = Assets.Load<AudioClip>(Tone);
        _source.Clip = await _tone.Wait().WaitAsync(ct);
        _source.Play();
    }
}
