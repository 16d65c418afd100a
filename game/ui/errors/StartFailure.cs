using App.Core.Bootloader;
using App.ErrorHandler.Scripts;
using Kivo.Api;
using Localization.Scripts;
using Zerin.State;

namespace App.UI.Errors;

/// <summary>Keeps a start that failed from ending behind the loading screen: the player can always begin again.</summary>
internal static class StartFailure
{
    /// <summary>Says it unless the error handler has said why already.</summary>
    public static void Tell(Exception failure)
    {
        var popup = GlobalContext.Need<ErrorPopup>();
        if (!popup.IsShown)
        {
            popup.Show(0, ExplanationOf(failure));
        }
    }

    private static ErrorDisplayInfo ExplanationOf(Exception failure)
    {
        // Without texts of its own the game speaks English.
        if (!LocalizationSystem.Initialized)
        {
            return new("Something went wrong.", "Try again", ErrorDisplayInfo.ActionType.SoftRestart);
        }

        return failure switch
        {
            NoConnectionException => ErrorActionOptions.NoInternetConnection,
            CannotStartException e => new(AdviceOf(e), ErrorActionOptions.QuitAppText, ErrorDisplayInfo.ActionType.QuitApp),
            _ => new(ErrorActionOptions.SomethingWentWrongText, ErrorActionOptions.RefreshText, ErrorDisplayInfo.ActionType.SoftRestart),
        };
    }

    private static string AdviceOf(CannotStartException failure) =>
        ((LocalizedString)failure.Advice).Value + (failure.Place is { } place ? $"\n\n{place}" : "");
}
