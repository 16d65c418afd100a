using App.UI.Kit;
using Zerin.Engine;

namespace App.SpeechProduction.Scripts.Game;

/// <summary>The light bulbs around the picture. They run before a question, and tell from afar how the answer was.</summary>
public sealed class LightManager : Component
{
    private const int SnakeLength = 4;
    private const int EverySecond = 2;
    private const float CorrectCycleSeconds = 0.125f;
    private const float BlinkSeconds = 0.5f;

    private static readonly Colour RoundStartColour = Palette.Sun;
    private static readonly Colour OffColour = Colour.Mix(Palette.Paper, Palette.SunLip, 0.25f);

    private LightSequencer? _activeSequence;

    public required IReadOnlyList<Renderer> LightBulbs { get; init; }

    /// <summary>Ends with all lights on.</summary>
    public async Task RoundStart(float totalDuration, CancellationToken ct)
    {
        await PlaySequence(new SnakeSequencer(SnakeLength, totalDuration / LightBulbs.Count, totalDuration, RoundStartColour, OffColour), ct);
        ApplyUniformColor(RoundStartColour);
    }

    public Task CorrectAnswer(float totalDuration, CancellationToken ct) =>
        PlaySequence(new CycleSequencer(EverySecond, CorrectCycleSeconds, totalDuration, Palette.Go, OffColour), ct);

    /// <param name="isOrange">The answer was nearly right.</param>
    public Task IncorrectAnswer(bool isOrange, float totalDuration, CancellationToken ct) =>
        PlaySequence(new BlinkSequence(BlinkSeconds, totalDuration, isOrange ? Palette.SunLip : Palette.Coral, OffColour), ct);

    public void ClearBulbs() => ApplyUniformColor(OffColour);

    protected override void OnCreate() => ClearBulbs();

    protected override void OnUpdate()
    {
        if (_activeSequence is { } sequence && sequence.CanUpdate())
        {
            sequence.Update(Time.DeltaTime, LightBulbs);
        }
    }

    /// <summary>Takes the place of the one before.</summary>
    private Task PlaySequence(LightSequencer sequence, CancellationToken ct)
    {
        _activeSequence = sequence;
        return Loop.Until(() => sequence.IsComplete || _activeSequence != sequence, ct);
    }

    private void ApplyUniformColor(Colour colour)
    {
        _activeSequence = null;
        foreach (var bulb in LightBulbs)
        {
            bulb.Colour = colour;
        }
    }
}
