namespace Kivo.Rules;

/// <summary>The pictures on the buttons of all games, and the friends who play along. See <see cref="OwnMedia"/>.</summary>
public static class OwnPictures
{
    public const string Hand = "emoji_backhand-index-pointing-up";
    public const string Loudspeaker = "emoji_speaker-high-volume";
    public const string Microphone = "emoji_microphone";
    public const string OpenBook = "emoji_open-book";
    public const string Film = "emoji_clapper-board";
    public const string Yes = "emoji_thumbs-up";
    public const string No = "emoji_thumbs-down";

    public const string HappyFace = "art_face_happy";
    public const string SoSoFace = "art_face_so_so";
    public const string AgainFace = "art_face_again";

    /// <summary>Each has a still picture and the two texts of a figure that moves.</summary>
    internal static IReadOnlyList<string> Figures { get; } = ["character", "pip", "gus", "mo", "quizmaster", "mole"];

    /// <summary>The still picture of a figure.</summary>
    public static string Of(string figure) => $"art_{figure}";
}
