/*
 * Names the numbers by which the web services tell errors apart, and lists those that get no
 * answer. KivoErrorMap takes that list as its white list, and gives InvalidProfileUuid and
 * CannotSave answers of their own.
 */
namespace App.ErrorHandler.Scripts;

/// <summary>Codes of the web services.</summary>
public static class ErrorCodes
{
    public const int FileTooLarge = 117106;
    public const int FileMissing = 117108;
    /// <summary>
    /// Answered by code in KivoErrorMap, so it shows a popup even when it comes from an endpoint
    /// whose own entry is silent.
    /// </summary>
    public const int InvalidProfileUuid = 117117;
    public const int MissingExternalTokenService = 117121;
    public const int InvalidExternalTokenService = 117122;
    public const int CantFindSessionService = 117408;
    public const int NoActivePet = 118106;
    public const int UnableToUploadAudioToS3 = 118504;
    public const int CannotIdentifyWords = 119503;
    public const int ErrorSpeechRecognition = 119504;
    /// <summary>
    /// Another number than InvalidExternalTokenAccount, 123519: a check for one doesn't catch the
    /// other.
    /// </summary>
    public const int InvalidExternalTokenAccount2 = 123110;
    public const int InvalidAppVersion = 123118;
    public const int MissingCountryAbbrv = 123123;
    public const int MissingDeviceID = 123125;
    public const int InvalidUsername = 123128;
    public const int CannotFindSessionAccount = 123502;

    /// <summary>The disk is full, or takes no writing.</summary>
    public const int CannotSave = 123507;

    public const int CannotCreateAccount = 123508;
    public const int InvalidExternalTokenAccount = 123519;
    public const int CannotLoginWithDeviceID = 123522;

    /// <summary>Whoever made the call deals with these.</summary>
    public static readonly IReadOnlyList<int> StandardWhiteListCodes =
    [
        FileTooLarge, FileMissing, InvalidAppVersion, MissingDeviceID, CannotLoginWithDeviceID, InvalidUsername,
        MissingCountryAbbrv, CannotCreateAccount, NoActivePet, ErrorSpeechRecognition, UnableToUploadAudioToS3, CannotIdentifyWords,
    ];
}
