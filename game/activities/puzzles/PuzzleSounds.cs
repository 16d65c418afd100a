using App.UI.Kit;
using Kivo.Rules;

namespace App.Activities.Puzzles;

/// <summary>What pieces sound like.</summary>
internal static class PuzzleSounds
{
    public const string PickUp = OwnEffects.PickUp;
    public const string Place = OwnEffects.Place;
    public const string Return = OwnEffects.Return;
    public const string Cheer = OwnEffects.Cheer;
    public const string Somersault = OwnEffects.Bounce;

    /// <summary>Loads them, so that the first piece is heard too.</summary>
    public static void Prepare()
    {
        foreach (var sound in new[] { PickUp, Place, Return, Cheer, Somersault })
        {
            UiSounds.Prepare(sound);
        }
    }
}
