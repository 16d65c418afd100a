namespace Zerin.CacheServices.V1.Interfaces;

/// <summary>Gets a line as it is written, and what belongs into its braces.</summary>
public delegate void LogDelegate(string format, params object[] args);
