/*
 * Finds answers by error number, with the lookup of ErrorMapBase.
 */
namespace App.ErrorHandler.Scripts;

public sealed class ErrorCodeMap(params IReadOnlyList<ErrorMapEntry<int>> entries) : ErrorMapBase<int>(entries);
