using App.Services.Content;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.WordGames;

/// <summary>The friend who stands beside the game and is glad with the child. A tap on it asks for the word once more.</summary>
internal sealed class GameHost : UiNode
{
    private readonly CharacterFigure _figure;
    private readonly LoadedAssets _voices;
    private readonly string _who;

    /// <param name="who">One of <see cref="Speakers"/>.</param>
    /// <param name="voices">Holds all that it can say.</param>
    public GameHost(string who, LoadedAssets voices) : base("Host")
    {
        (_who, _voices) = (who, voices);
        Children.Add(new UiNode("Shadow", new GroundShadow()) { Anchors = new(new(0.2f, 0.015f), new(0.85f, 0.1f)) });
        _figure = Add(new CharacterFigure { Who = who, Animation = "idle", JumpsWhenTapped = true });
        Add(new Touchable()).Tapped += _ => Tapped?.Invoke();
    }

    public event Action? Tapped;

    /// <summary>Ends with the line. What is missing is left out.</summary>
    public async Task Say(string? line, string gesture, CancellationToken ct)
    {
        _figure.Play(gesture);
        if (line is not null && _voices.Get<AudioClip>(line) is { } clip)
        {
            await Narrator.Say(clip, _who, ct);
        }
    }
}
