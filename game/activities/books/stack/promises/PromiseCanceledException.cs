namespace Zerin.Promises.V1.Core.Exceptions;

/// <summary>Whoever did the work has stopped it, because it was asked to.</summary>
public sealed class PromiseCanceledException : PromiseException;
