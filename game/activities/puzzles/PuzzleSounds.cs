using App.UI.Kit;

namespace App.Puzzles;

/// <summary>What pieces sound like.</summary>
internal static class PuzzleSounds
{
    public const string PickUp = "sound_pick_up";
    public const string Place = "sound_place";
    public const string Return = "sound_return";
    public const string Cheer = "sound_cheer";
    public const string Somersault = "sound_pet_bounce";

    /// <summary>Loads them, so that the first piece is heard too.</summary>
    public static void Prepare()
    {
        foreach (var sound in new[] { PickUp, Place, Return, Cheer, Somersault })
        {
            UiSounds.Prepare(sound);
        }
    }
}
