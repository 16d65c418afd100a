namespace Kivo.Rules;

/// <summary>
/// Music, lines and films that belong to a kind of game and not to one lesson. The games take them from here, and each kind
/// names those that it plays among its own assets.
/// </summary>
public static class OwnMedia
{
    public const string ChaseMusic = "chase_music";
    public const string QuizMusic = "quiz_music";
    public const string QuizClock = "sound_clock";
    public const string QuizTutorial = "quiz_show_tutorial_video";
    public const string ListeningMusic = "sparkle_loop";
    public const string ReadingMusic = "book_music";
    public const string PaintAgain = "pbn_affirmation_try_again";

    public const string YourTurn = "voice_speak_your_turn";
    public const string NowYou = "voice_speak_now";
    public const string TapToSpeak = "voice_speak_tap";
    public const string SpeakWithMe = "voice_speak_with_me";
    public const string SpeakTogether = "voice_speak_together";
    public const string SpeakLouder = "voice_speak_louder";
    public const string NeedMicrophone = "voice_need_microphone";
    public const string MicrophoneOff = "voice_microphone_off";

    public const string DragPieces = "voice_drag_pieces";
    public const string PutPiecesTogether = "voice_put_pieces_together";

    /// <summary>A round of tracing names one of them by its place.</summary>
    public static IReadOnlyList<string> TracingMusic { get; } = ["puzzle_music", "machine_music"];

    internal static IEnumerable<NamedAsset> Sounds(params IEnumerable<string> addresses) => addresses.Select(static address => new NamedAsset("game", address, AssetSort.Sound));
}
