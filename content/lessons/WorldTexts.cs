using ContentPack.Reading;

namespace ContentPack.Lessons;

/// <summary>A word with the letters that sound together: hen, h e n.</summary>
public sealed record SoundedOut(string Word, string Letters);

/// <param name="Explained">Words that only the picture or a gesture explains.</param>
public sealed record Book(string Title, Word Cover, IReadOnlyList<Page> Pages, string Explained = "");

/// <param name="Picture">What is to be drawn.</param>
public sealed record Page(string Text, string Picture);

/// <summary>A stressed syllable stands between stars, a silent beat is a "~". Every line has four beats.</summary>
/// <param name="Drawing">Of what is on the cover, where the song does not show it as the word does.</param>
public sealed record Song(string Title, Word Cover, string Mood, IReadOnlyList<IReadOnlyList<string>> Verses, IReadOnlyList<string> Refrain, string Explained = "", string Drawing = "");

/// <summary>Somebody talks, and a question about it follows.</summary>
/// <param name="Seen">What comes or happens with each line, as scripts of films say it: whoever listens sees what they speak of.</param>
public sealed record Conversation(IReadOnlyList<Spoken> Lines, IReadOnlyList<string> Seen, string Question, Word Right, IReadOnlyList<Word> Wrong);

[Parts(": ")]
public sealed record Spoken(string Who, string Text)
{
    /// <summary>As voices are asked for.</summary>
    public string Speaker => Who.ToLowerInvariant();
}

/// <summary>A question about a picture, and what is said after a wrong answer.</summary>
/// <param name="Seen">What comes or happens beside the picture while that is said, as scripts of films say it.</param>
public sealed record Question(Word Picture, string Text, bool Answer, string Reply, string Seen = "");
