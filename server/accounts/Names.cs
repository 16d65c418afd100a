namespace Kivo.Server.Accounts;

/// <summary>What a family calls its children, pets and hamsters. The game asks for less; no other program stores more.</summary>
internal static class Names
{
    private const int Longest = 60;

    public static string Shorten(string name)
    {
        if (name.Length <= Longest)
        {
            return name;
        }

        // Half a sign can't be sent.
        return name[..(char.IsHighSurrogate(name[Longest - 1]) ? Longest - 1 : Longest)];
    }
}
