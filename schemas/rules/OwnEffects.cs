namespace Kivo.Rules;

/// <summary>The short sounds of all games and of what they are controlled with. See <see cref="OwnMedia"/>.</summary>
public static class OwnEffects
{
    public const string Press = "sound_press";
    public const string Back = "sound_back";
    public const string Tab = "sound_tab";
    public const string Wrong = "sound_wrong";
    public const string OpenPopup = "sound_open_popup";
    public const string ClosePopup = "sound_close_popup";
    public const string PageTurn = "sound_page_turn";

    public const string FirstStar = "sound_star_1";
    public const string SecondStar = "sound_star_2";
    public const string ThirdStar = "sound_star_3";
    public const string Cheer = "sound_cheer";
    public const string Ticket = "sound_ticket";
    public const string NextRound = "sound_next_round";

    public const string PickUp = "sound_pick_up";
    public const string Place = "sound_place";
    public const string Return = "sound_return";
    public const string Call = "sound_node_tap";
    public const string Splash = "sound_splash";
    public const string Lamp = "sound_lamp";
    public const string Clock = "sound_clock";

    public const string BubblesRise = "sound_bubbles_rise";
    public const string BubblePop = "sound_bubble_pop";
    public const string BubbleWrong = "sound_bubble_wrong";
    public const string MoleUp = "sound_mole_up";
    public const string MoleCaught = "sound_mole_caught";
    public const string Laugh = "sound_mole_laugh";

    // What pets do brings its sounds along, as content/pets/acts.json says.
    public const string Bounce = "sound_pet_bounce";
    public const string Bowl = "sound_pet_bowl";
    public const string Burp = "sound_pet_burp";
    public const string Joy = "sound_pet_joy";
    public const string Munch = "sound_pet_munch";
    public const string Shake = "sound_pet_shake";
    public const string Slurp = "sound_pet_slurp";
    public const string Sneeze = "sound_pet_sneeze";
    public const string Yawn = "sound_pet_yawn";

    public const string Clap = "sound_band_clap";
    public const string Triangle = "sound_band_triangle";
    public const string Drum = "sound_band_drum";
    public const string Shaker = "sound_band_shaker";
}
