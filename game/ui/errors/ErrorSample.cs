using App.ErrorHandler.Scripts;
using Zerin.Engine;

namespace App.UI.Errors;

/// <summary>The popup with the error that parents see most.</summary>
public static class ErrorSample
{
    public static IEnumerable<Node> Build()
    {
        var popup = ErrorPopupTemplate.Build();
        yield return popup;
        popup.Need<ErrorHandlerViewController>().Show(ErrorCodes.InvalidProfileUuid, ErrorActionOptions.SomethingWentWrong);
    }
}
