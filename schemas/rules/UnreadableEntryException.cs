namespace Kivo.Rules;

/// <summary>What stands in a file is nothing for its place.</summary>
public sealed class UnreadableEntryException(string entry, string mistake, Exception? inner = null) : FormatException($"{entry}: {mistake}", inner)
{
    /// <summary>As in "game.rounds[0].round_number"; empty for the whole.</summary>
    public string Entry => entry;

    public string Mistake => mistake;
}
