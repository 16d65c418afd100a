/*
 * Thrown by AdjustService.LogEvent when the event token is null or empty.
 */
namespace AdjustWrapper;

public sealed class AdjustLogEventException() : Exception("Missing event token. Adjust LogEvent call cannot be completed.");
