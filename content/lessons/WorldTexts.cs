using ContentPack.Reading;

namespace ContentPack.Lessons;

/// <summary>A word with the letters that sound together: hen, h e n.</summary>
public sealed record SoundedOut(string Word, string Letters) : Placed;

/// <param name="Pages">The text of each. books/ has their pictures.</param>
public sealed record Book(string Title, Word Cover, IReadOnlyList<string> Pages);

/// <param name="Title">By which songs/ has what is sung.</param>
/// <param name="Drawing">Of what is on the cover, where the song does not show it as the word does.</param>
public sealed record Song(string Title, Word Cover, string Drawing = "");

/// <summary>Somebody talks, and a question about it follows.</summary>
/// <param name="Seen">What comes or happens with each line, as scripts of films say it: whoever listens sees what they speak of.</param>
public sealed record Conversation(IReadOnlyList<Spoken> Lines, IReadOnlyList<string> Seen, string Question, Word Right, IReadOnlyList<Word> Wrong) : Placed;

[Parts(": ")]
public sealed record Spoken(string Who, string Text) : Placed
{
    /// <summary>As voices are asked for.</summary>
    public string Speaker => Who.ToLowerInvariant();
}

/// <summary>A question about a picture, and what is said after a wrong answer.</summary>
/// <param name="Seen">What comes or happens beside the picture while that is said, as scripts of films say it.</param>
public sealed record Question(Word Picture, string Text, bool Answer, string Reply, string Seen = "") : Placed;
