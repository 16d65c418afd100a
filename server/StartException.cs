namespace Kivo.Server;

/// <summary>The service can't start, for a reason that the message tells a player: a taken port, a folder, a mistake in the content.</summary>
public class StartException(string message, Exception? cause = null) : Exception(message, cause);
