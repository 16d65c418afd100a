/*
 * Holds the tables in which ErrorHandlerService looks up an error. The service makes a new
 * instance each time and asks the white list first, so a code that stood in both code lists would
 * get no answer.
 */
using Kivo.Api;
using static App.ErrorHandler.Scripts.ErrorActionOptions;

namespace App.ErrorHandler.Scripts;

/// <summary>Which error gets which answer. Codes are looked up before endpoints.</summary>
public sealed class KivoErrorMap
{
    /// <summary>Codes that need no answer.</summary>
    public IReadOnlyList<int> DefaultWhiteList { get; } = ErrorCodes.StandardWhiteListCodes;

    public ErrorCodeMap DefaultBlackList { get; } = new(
        new ErrorMapEntry<int>(ErrorCodes.InvalidProfileUuid, SomethingWentWrong, DisplayBehavior.Show),
        new ErrorMapEntry<int>(ErrorCodes.CannotSave, NothingSaved, DisplayBehavior.Show));

    /// <summary>
    /// Silent runs the action without a popup. A code from DefaultBlackList still shows one for
    /// this endpoint.
    /// </summary>
    public ErrorEndpointMap DefaultErrorByEndpoint { get; } = new(
        new ErrorMapEntry<string>("account_login", SuppressErrorWithNoAction, DisplayBehavior.Silent));

    public ErrorClientMap DefaultClientErrors { get; } = new(
        new ErrorMapEntry<Type>(typeof(NoConnectionException), NoInternetConnection, DisplayBehavior.Show),
        new ErrorMapEntry<Type>(typeof(ServiceOutageException), SomethingWentWrongNoCode, DisplayBehavior.Show));
}
