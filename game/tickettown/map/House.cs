using System.Numerics;
using App.UI.Audio;

namespace App.TicketTown.Map.Scripts;

/// <summary>A house of the town.</summary>
/// <param name="Name">As a child reads and hears it.</param>
/// <param name="Picture">Address of its drawing.</param>
/// <param name="HostClip">Address of the voice that says what it is.</param>
/// <param name="Door">Where it stands, in the picture of the town: 1920 wide, 1080 high, y down.</param>
internal sealed record House(string Name, string Picture, string HostClip, Vector2 Door)
{
    private const string MenuScene = "TicketTownMenu";

    /// <summary>From left to right, the upper street first.</summary>
    public static readonly IReadOnlyList<House> All =
    [
        new("Library", "art_town_library", "ticket_town_library_host", new(270, 556)) { Area = "library", MenuId = MenuScene + "Library", Host = Speakers.Mo },
        new("Theater", "art_town_theater", "ticket_town_theater_host", new(730, 578))
        {
            Area = "theater", MenuId = MenuScene + "Theatre", Host = Speakers.Quizmaster, Sign = new("emoji_performing-arts", 256, 67),
        },
        new("Puzzles", "art_town_puzzle", "ticket_town_puzzle_house_host", new(1190, 556))
        {
            Area = "puzzle_house", MenuId = MenuScene + "PuzzleHouse", Host = Speakers.Pip, Sign = new("emoji_puzzle-piece", 246, 62),
        },
        new("Writing", "art_town_tracing", "ticket_town_mrt_host", new(1650, 566))
        {
            Area = "magic_rainbow_traceables", MenuId = MenuScene + "magic_rainbow_traceables", Pet = ("cat", "gray", -1.8f, 0.3f),
        },
        new("Pets", "art_town_pets", "ticket_town_pet_park_host", new(270, 960))
        {
            Scene = "ZivOzaz", Sign = new("emoji_paw-prints", 262, 60), Pet = ("fox", "orange", 0, 0.42f),
        },
        new("Games", "art_town_games", "ticket_town_game_house_host", new(730, 966))
        {
            Area = "game_house", MenuId = MenuScene + "GameHouse", Host = Speakers.Kivo, Sign = new("emoji_video-game", 282, 74),
        },
        new("Art", "art_town_art", "ticket_town_art_house_host", new(1190, 970))
        {
            Area = "art_house", MenuId = MenuScene + "ArtHouse", Host = Speakers.Gus, Sign = new("emoji_artist-palette", 252, 65),
        },
        new("Hamster", "art_town_hamster", "ticket_town_hamster_host", new(1612, 962)) { Scene = "Hamster", HasWheel = true, Sign = new("emoji_hamster", 118, 118) },
    ];

    /// <summary>Whose games can be played inside; null for houses that are a game themselves.</summary>
    public string? Area { get; init; }

    /// <summary>What its visit is called in events.</summary>
    public string MenuId { get; init; } = "";

    /// <summary>The page behind the door of houses without an area.</summary>
    public string Scene { get; init; } = MenuScene;

    /// <summary>One of <see cref="Speakers"/>, who waits beside the door.</summary>
    public string? Host { get; init; }

    /// <summary>Who sits there, as the pet park knows it, how far right of the door, and how large.</summary>
    public (string Kind, string Coat, float X, float Size)? Pet { get; init; }

    /// <summary>What hangs on the house: the address, the height of its middle over the ground, and its width.</summary>
    public (string Picture, float Height, float Width)? Sign { get; init; }

    /// <summary>Somebody runs in it.</summary>
    public bool HasWheel { get; init; }

    public bool IsInFront => Door.Y > 800;
}
