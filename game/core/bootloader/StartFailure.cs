using App.ErrorHandler.Scripts;
using App.ErrorHandler.Scripts.Interface;
using Localization.Scripts;
using Zerin.Engine;

namespace App.Bootloader;

/// <summary>Keeps a start that failed from ending behind the loading screen: the player can always begin again.</summary>
internal static class StartFailure
{
    private const string PopupAddress = "error_handler";

    /// <summary>Says it unless the error handler has said why already.</summary>
    public static async Task Tell(CancellationToken ct)
    {
        var popup = Assets.Load<NodeTemplate>(PopupAddress);
        var template = await popup.Wait().WaitAsync(ct);
        await Loop.NextFrame(ct);
        if (template is not null && !Scene.FindAll<ErrorHandlerView>().Any(static view => view.Background.Active))
        {
            template.Instantiate<IErrorHandlerViewController>().Show(0, Explanation);
        }

        popup.Release();
    }

    private static ErrorDisplayInfo Explanation => new(
        LocalizationSystem.Initialized ? ErrorActionOptions.SomethingWentWrongText : "Something went wrong.",
        LocalizationSystem.Initialized ? ErrorActionOptions.RefreshText : "Try again",
        ErrorDisplayInfo.ActionType.SoftRestart);
}
