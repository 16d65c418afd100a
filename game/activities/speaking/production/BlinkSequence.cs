using Zerin.Engine;

namespace App.SpeechProduction.Scripts.Game;

/// <summary>All bulbs go on at once, and off again.</summary>
public sealed class BlinkSequence(float cycleTime, float totalDuration, Colour onColor, Colour offColor)
    : LightSequencer(cycleTime, totalDuration, firstStepAfter: 0)
{
    private bool _isOn;

    protected override void TakeStep(IReadOnlyList<Renderer> lightBulbs)
    {
        _isOn = !_isOn;
        foreach (var bulb in lightBulbs)
        {
            bulb.Colour = _isOn ? onColor : offColor;
        }
    }
}
