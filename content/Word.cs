using ContentPack.Reading;
using ContentPack.Speech;
using ContentPack.Stage;

namespace ContentPack;

/// <summary>An everyday word, as a teacher writes it in one line. Its pictures and voices are found by its id.</summary>
/// <param name="Name">The word, or "id=word" where it needs an id of its own.</param>
/// <param name="Picture">A drawing of the package of pictures.</param>
/// <param name="Category">What is alike: animals, food, things ...</param>
/// <param name="Sentence">Shows how the word is used.</param>
/// <param name="AlsoSaid">What else is right when a child says it: other names, and what is seen in the picture, too.</param>
public sealed record Word(string Name, string Picture, string Category, string Sentence, IReadOnlyList<string>? AlsoSaid = null) : Placed
{
    /// <summary>
    /// What the makers of games and films know to do with. A new one belongs to the things that can be stood beside each other, or it
    /// is none.
    /// </summary>
    public static IReadOnlyList<string> Categories { get; } =
        ["actions", "animals", "body", "clothes", "colors", "feelings", "food", "friends", "nature", "numbers", "people", "places", "things", "vehicles"];

    public string Id { get; } = Name.Split('=')[0].ToLowerInvariant().Replace(' ', '_');

    public string Text { get; } = Name.Split('=')[^1];

    // Ids are unique, and makers compare words millions of times.
    public bool Equals(Word? other) => Id == other?.Id;

    public override int GetHashCode() => StringComparer.Ordinal.GetHashCode(Id);

    /// <summary>Whether a text speaks of it, or of several. "Feet" and "running" are among a word's other names; "sleeping" need not be.</summary>
    public bool IsNamedIn(string text)
    {
        var said = $" {string.Join(' ', Vocabulary.WordsOf(text))} ";
        var names = (AlsoSaid ?? []).Prepend(Text).Select(static name => name.ToLowerInvariant());
        var forms = names.SelectMany(static name => SeenAndSaid.PluralsOf(name).Append(name).Append($"{name}ing"));
        return forms.Any(form => said.Contains($" {form} ", StringComparison.Ordinal));
    }

    /// <summary>By its own name: a "chicken" is a hen, and "eggs" are not the nest.</summary>
    public bool IsItselfNamedIn(string text) => (this with { AlsoSaid = null }).IsNamedIn(text);

    /// <summary>As the contents of activities name it.</summary>
    public LpActivityV2.Word ToContent() => new() { Text = Text, Image = $"shared_images_words_{Id}", Audio = $"voice_word_{Id}" };
}
