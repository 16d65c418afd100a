using ContentPack.Building;

namespace ContentPack.Stage;

/// <summary>What one of a troupe is told to do at a moment: <c>kivo left waves</c>.</summary>
/// <param name="Words">Its name, and then what it does.</param>
/// <param name="At">In seconds.</param>
/// <param name="IsFirst">The film begins with it: who is named, is there already.</param>
/// <param name="Source">The file that has the script.</param>
/// <param name="Text">How it stands there, where one order may be for many.</param>
internal sealed record Order(string[] Words, double At, bool IsFirst, string Source, string Text)
{
    public string Name => Words[0];

    /// <summary>How to get to another place; null if that is left open.</summary>
    public string? Gait => Array.Find(Words, Stage.Gait.IsOne);

    public string? Color => Array.Find(Words[1..], StageLook.IsColor);

    /// <summary>Where mistakes are looked for.</summary>
    public string Entry => $"the film with \"{Text}\"";

    /// <summary>All that is to be done, without the names behind "on" and the like.</summary>
    public IEnumerable<string> Acts => Words.Where((_, i) => i > 0 && !StagePlaces.IsWay(Words[i]) && !StagePlaces.IsWay(Words[i - 1]));

    public bool Says(string word) => Array.IndexOf(Words, word) > 0;

    /// <summary>The same for somebody else.</summary>
    public Order For(string name) => this with { Words = [name, .. Words[1..]] };

    public SourceException Mistake(string rule) => new(Source, Entry, rule);
}
