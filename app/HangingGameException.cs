using Kivo.Server;

namespace Kivo.Desktop;

/// <summary>Another game holds the family's data and doesn't answer.</summary>
internal sealed class HangingGameException() : StartException("The game is open already, but doesn't answer.");
