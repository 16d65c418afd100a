using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>A finger tickles the hamster. It hops and squeaks, and every third time it has to sneeze.</summary>
internal sealed class HamsterTickle : Component, IPointerDown
{
    private const float HopSeconds = 0.7f;
    private const int TicklesUntilSneeze = 3;

    private int _tickles;

    public required HamsterFigure Figure { get; init; }

    public void OnPointerDown(PointerEvent e)
    {
        if (++_tickles % TicklesUntilSneeze == 0)
        {
            UiSounds.Play("sound_pet_sneeze");
            Node.Punch(new(0.35f, -0.25f), 0.6f, vibrato: 4);
        }
        else
        {
            UiSounds.Play("sound_pet_joy");
            Figure.Cheer(HopSeconds);
        }
    }
}
