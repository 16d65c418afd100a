using System.Reflection;

namespace Kivo.Rules;

/// <summary>
/// Music and lines that belong to the games and not to one lesson. The games take them from here and from its neighbours
/// <see cref="OwnEffects"/> and <see cref="OwnPictures"/>; whatever stands there is looked for by all checks of the lessons.
/// </summary>
public static class OwnMedia
{
    public const string ChaseMusic = "chase_music";
    public const string QuizMusic = "quiz_music";
    public const string ReadingMusic = "book_music";
    public const string CalmMusic = "puzzle_music";
    public const string MachineMusic = "machine_music";
    public const string TicketFanfare = "ticket_fanfare";
    public const string Sparkle = "sparkle_loop";

    // They follow a finger.
    public const string FeltPen = "felt_pen";
    public const string TracingTone = "tracing_tone";
    public const string TracingShine = "tracing_shine";

    public const string GreatJob = "voice_great_job";
    public const string YouDidIt = "voice_you_did_it";
    public const string Wonderful = "voice_wonderful";
    public const string WellDone = "voice_well_done";
    public const string Almost = "voice_almost";
    public const string TapGreen = "voice_tap_green";
    public const string TapBook = "voice_tap_book";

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
    public static IReadOnlyList<string> TracingMusic { get; } = [CalmMusic, MachineMusic];

    /// <summary>The word for each paint of the colouring games, in their order.</summary>
    public static IReadOnlyList<string> Paints { get; } =
        ["red", "orange", "yellow", "green", "green", "blue", "blue", "purple", "pink", "brown", "gray", "white"];

    /// <summary>Everything that these lists name, each with its place: "OwnEffects.Cheer".</summary>
    public static IEnumerable<NamedAsset> All =>
    [
        .. Read(typeof(OwnMedia), AssetSort.Sound),
        .. Read(typeof(OwnEffects), AssetSort.Sound),
        .. Read(typeof(OwnPictures), AssetSort.Picture),
        .. OwnPlaces.All,
        .. Paints.Distinct().Select(static paint => new NamedAsset($"{nameof(OwnMedia)}.{nameof(Paints)}", NameOf(paint), AssetSort.Sound)),
        .. OwnPictures.Figures.SelectMany(static figure => new[]
        {
            Figure(OwnPictures.Of(figure), AssetSort.Picture),
            Figure($"figure_{figure}_atlas", AssetSort.Text),
            Figure($"figure_{figure}_skeleton", AssetSort.Text),
        }),
    ];

    /// <summary>What a paint is called.</summary>
    public static string NameOf(string paint) => $"voice_word_{paint}";

    private static IEnumerable<NamedAsset> Read(Type list, AssetSort sort) => list.GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(static field => field.IsLiteral).Select(field => new NamedAsset($"{list.Name}.{field.Name}", $"{field.GetRawConstantValue()}", sort));

    private static NamedAsset Figure(string address, AssetSort sort) => new($"{nameof(OwnPictures)}.{nameof(OwnPictures.Figures)}", address, sort);
}
