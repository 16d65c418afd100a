using Zerin.Engine;

namespace App.UI.Audio;

/// <summary>Those who speak in the game, as content names them.</summary>
public static class Speakers
{
    /// <summary>Is heard and never seen.</summary>
    public const string Narrator = "narrator";

    /// <summary>The child's companion.</summary>
    public const string Kivo = "kivo";
    public const string Pip = "pip";
    public const string Gus = "gus";
    public const string Mo = "mo";

    /// <summary>Leads through the quiz show.</summary>
    public const string Quizmaster = "quizmaster";

    private static readonly string[] Friends = [Kivo, Pip, Gus, Mo];

    /// <summary>Those whom the child has met: a game that shows friends brings their hello along. One that brings none shows all.</summary>
    public static IReadOnlyList<string> Met => Friends.Where(static friend => Assets.Exists($"hello_{friend}")).ToArray() is { Length: > 0 } met ? met : Friends;

    /// <summary>Whose voice a game's own recording has, as its address tells after "voice_".</summary>
    /// <param name="addresses">Of the same speaker.</param>
    /// <param name="usual">Where they don't tell.</param>
    public static string Of(IEnumerable<string> addresses, string usual) =>
        Friends.FirstOrDefault(friend => addresses.Any(address => address.StartsWith($"voice_{friend}_", StringComparison.Ordinal))) ?? usual;
}
