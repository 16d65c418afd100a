using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Audio;

/// <summary>
/// A thing in the scenery that hops when it is tapped, and says what it is where there is a voice for it. Whoever taps it
/// again hears it in a sentence.
/// </summary>
internal sealed class Speaking : Component, IPointerClick
{
    private Vector2 _scale;
    private int _taps;

    /// <summary>What else it does then.</summary>
    public event Action? Tapped;

    /// <summary>Name of an emoji. What it shows is its last word: a tropical-fish is a fish.</summary>
    public required string Picture { get; init; }

    /// <summary>Off for what is too large to hop.</summary>
    public bool Hops { get; init; } = true;

    public Func<bool> MayAnswer { get; init; } = static () => true;

    public void OnPointerClick(PointerEvent e)
    {
        if (e.IsDragging || !MayAnswer())
        {
            return;
        }

        if (Hops)
        {
            Node.Scale = _scale;
            Node.Punch(_scale * 0.12f, 0.4f, vibrato: 4);
        }

        Speak();
        Tapped?.Invoke();
    }

    protected override void OnStart() => _scale = Node.Scale;

    private void Speak()
    {
        var word = Picture.Split('-')[^1];
        string[] lines = [.. new[] { $"voice_word_{word}", $"voice_name_{word}", $"voice_sentence_{word}" }.Where(Assets.Exists)];
        if (lines.Length > 0 && lines[_taps++ % lines.Length] is { } address)
        {
            Loop.Forget(Narrator.Say(address, Token));
        }
        else
        {
            UiSounds.Play(UiSounds.Press);
        }
    }
}
