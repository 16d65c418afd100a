namespace App.CoreServices.Logging;

/// <summary>The log service's answer. Nothing in it is read.</summary>
public sealed class LogResponse;
