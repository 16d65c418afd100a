/*
 * Finds answers by endpoint name; upper and lower case differ.
 */
namespace App.ErrorHandler.Scripts;

public sealed class ErrorEndpointMap(params IReadOnlyList<ErrorMapEntry<string>> entries) : ErrorMapBase<string>(entries);
