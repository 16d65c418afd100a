/*
 * Finds answers by exact exception type; a derived type doesn't match.
 */
namespace App.ErrorHandler.Scripts;

public sealed class ErrorClientMap(params IReadOnlyList<ErrorMapEntry<Type>> entries) : ErrorMapBase<Type>(entries);
