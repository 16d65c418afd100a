namespace Kivo.Server.Store;

/// <summary>The family has played with a newer game, whose data this one would spoil. They stay as they are.</summary>
public sealed class NewerDataException(string file) : StartException($"{file} was written by a newer version of the game.");
