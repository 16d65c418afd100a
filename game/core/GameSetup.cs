namespace App.Bootloader;

/// <summary>Names all scenes, templates and sample data of the game. Each subsystem adds its own line.</summary>
public static class GameSetup
{
    public static void Register()
    {
    }
}
