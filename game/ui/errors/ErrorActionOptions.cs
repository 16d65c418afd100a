using App.Core.Bootloader;
using Localization.Scripts;
using static App.ErrorHandler.Scripts.ErrorDisplayInfo;

namespace App.ErrorHandler.Scripts;

/// <summary>The answers to errors, in the language of the moment.</summary>
public static class ErrorActionOptions
{
    private const string CodePlaceholder = "{0}";

    public static string LogOutText => Text("126");
    public static string SomethingWentWrongText => Text("2832");
    public static string CloseAppTryAgainText => Text("2834");
    public static string ConnectionLostText => Text("2835");
    public static string RefreshText => Text("2837");
    public static string ErrorCodeText => Text("2839");
    public static string ContactCustomerCareText => Text("2841");
    public static string QuitAppText => Text("2842");

    public static ErrorDisplayInfo SomethingWentWrong => new($"{CodeLine}{TryAgainOrAskText}", QuitAppText, ActionType.QuitApp);

    public static ErrorDisplayInfo SomethingWentWrongNoCode => new(TryAgainOrAskText, QuitAppText, ActionType.QuitApp);

    public static ErrorDisplayInfo NoInternetConnection => new(ConnectionLostText, RefreshText, ActionType.SoftRestart);

    public static ErrorDisplayInfo SuppressErrorWithNoAction => new("", "", ActionType.Dismiss);

    /// <summary>The game goes on elsewhere.</summary>
    public static ErrorDisplayInfo ActivityEnded => new(SomethingWentWrongText, Text("gate_ok"), ActionType.Dismiss);

    /// <summary>The child plays on; what it wins is saved as soon as there is room.</summary>
    public static ErrorDisplayInfo NothingSaved => new($"{Text("start_no_saving")}\n\n{StartOptions.Current.DataFolder}", Text("gate_ok"), ActionType.Dismiss);

    private static string CodeLine => $"{ErrorCodeText} {CodePlaceholder}\n\n";

    private static string TryAgainOrAskText => $"{SomethingWentWrongText} {CloseAppTryAgainText} {ContactCustomerCareText}";

    private static string Text(LocalizedString text) => text.Value;
}
