namespace ContentPack.Lessons;

/// <summary>A file of worlds/: what a child learns in one world, and with which games.</summary>
public sealed record World(
    string Environment,
    IReadOnlyList<Lesson> Lessons,
    IReadOnlyDictionary<string, string>? Sounds = null,
    IReadOnlyList<SoundedOut>? SoundOut = null,
    Book? Book = null,
    Song? Song = null,
    IReadOnlyList<Conversation>? Conversations = null,
    IReadOnlyList<Question>? Questions = null,
    string? Arrival = null)
{
    /// <summary>The file's name.</summary>
    public string Id { get; init; } = "";

    /// <summary>Its place on the way, from 1.</summary>
    public int Number { get; init; }

    /// <summary>The same for words that come back: a world without room for them counts as a part of the one before.</summary>
    public int Turn { get; init; }

    /// <summary>What is new here.</summary>
    public IReadOnlyList<Word> Words { get; init; } = [];

    public IReadOnlyList<Conversation> Conversations { get; } = Conversations ?? [];

    public IReadOnlyList<Question> Questions { get; } = Questions ?? [];
}
