using Zerin.Engine;

namespace App.SpeechProduction.Scripts.Game;

/// <summary>A few lit bulbs side by side run round the ring.</summary>
public sealed class SnakeSequencer(int length, float cycleTime, float totalDuration, Colour onColor, Colour offColor)
    : LightSequencer(cycleTime, totalDuration, firstStepAfter: cycleTime)
{
    private int _offset;

    protected override void TakeStep(IReadOnlyList<Renderer> lightBulbs)
    {
        var count = lightBulbs.Count;
        foreach (var (i, bulb) in lightBulbs.Index())
        {
            bulb.Colour = (i - _offset + count) % count < length ? onColor : offColor;
        }

        _offset = (_offset + 1) % count;
    }
}
