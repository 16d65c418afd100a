/*
 * Ties a key to its answer and to whether that is shown or silent.
 */
namespace App.ErrorHandler.Scripts;

public sealed record ErrorMapEntry<TKey>(TKey ErrorKey, ErrorDisplayInfo DisplayInfo, DisplayBehavior Behavior);
