using Zerin.Engine;

namespace App.SpeechProduction.Scripts.Game;

/// <summary>Every second or third bulb is lit, and the light moves on from bulb to bulb.</summary>
public sealed class CycleSequencer(int space, float cycleTime, float totalDuration, Colour onColor, Colour offColor)
    : LightSequencer(cycleTime, totalDuration, firstStepAfter: cycleTime)
{
    private int _offset;

    protected override void TakeStep(IReadOnlyList<Renderer> lightBulbs)
    {
        foreach (var (i, bulb) in lightBulbs.Index())
        {
            bulb.Colour = (i + _offset) % space == 0 ? onColor : offColor;
        }

        _offset = (_offset + 1) % space;
    }
}
