namespace ContentPack.Games.Animations;

/// <summary>How words are shown, as moments.yaml has it.</summary>
/// <param name="Words">By the word's id.</param>
/// <param name="Kinds">By category, for all others.</param>
internal sealed record Moments(IReadOnlyDictionary<string, string> Words, IReadOnlyDictionary<string, string> Kinds)
{
    public string Of(Word word) => Words.GetValueOrDefault(word.Id) ?? Kinds.GetValueOrDefault(word.Category) ?? Kinds["other"];
}
