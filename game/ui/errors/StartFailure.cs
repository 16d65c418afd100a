using App.ErrorHandler.Scripts;
using App.ErrorHandler.Scripts.Interface;
using Kivo.Api;
using Localization.Scripts;
using Zerin.Engine;

namespace App.Bootloader;

/// <summary>Keeps a start that failed from ending behind the loading screen: the player can always begin again.</summary>
internal static class StartFailure
{
    private const string PopupAddress = "error_handler";

    /// <summary>Says it unless the error handler has said why already.</summary>
    public static async Task Tell(Exception failure, CancellationToken ct)
    {
        var popup = Assets.Load<NodeTemplate>(PopupAddress);
        try
        {
            var template = await popup.Wait().WaitAsync(ct);
            await Loop.NextFrame(ct);
            if (template is not null && !Scene.FindAll<ErrorHandlerView>().Any(static view => view.Background.Active))
            {
                template.Instantiate<IErrorHandlerViewController>().Show(0, ExplanationOf(failure));
            }
        }
        finally
        {
            popup.Release();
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
