namespace App.Audio;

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
}
