namespace ContentPack.Stage;

/// <summary>What a friend does with its arms while it says something, unless the script says otherwise.</summary>
internal static class Gestures
{
    private static readonly (string[] Words, string Gesture)[] Table =
    [
        (["hello", "hi", "goodbye", "bye"], "wave"),
        (["look", "there", "this", "here", "that"], "point"),
        (["hooray", "yay", "yes", "let's", "great"], "cheer"),
        (["oh", "wow", "help"], "surprised"),
        (["where", "what", "who", "hmm", "why"], "look"),
    ];

    public static string For(string text)
    {
        var words = text.ToLowerInvariant().Split([' ', ',', '.', '!', '?'], StringSplitOptions.RemoveEmptyEntries);
        // What comes first in the sentence counts.
        return words.Take(3).Select(static word => Table.FirstOrDefault(row => row.Words.Contains(word)).Gesture)
            .FirstOrDefault(static gesture => gesture is not null) ?? "talking";
    }
}
