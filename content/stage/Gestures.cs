using System.Text.RegularExpressions;

namespace ContentPack.Stage;

/// <summary>What a friend does while it says something, unless the script says otherwise.</summary>
internal static partial class Gestures
{
    // Whoever says how he feels looks so.
    private static readonly Dictionary<string, string> Feelings = new()
    {
        ["sad"] = "sad",
        ["tired"] = "tired",
        ["hungry"] = "hungry",
        ["cold"] = "shiver",
        ["scared"] = "shiver",
    };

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
        if (Feeling().Match(text) is { Success: true } feeling && Feelings.TryGetValue(feeling.Groups[1].Value, out var gesture))
        {
            return gesture;
        }

        var words = text.ToLowerInvariant().Split([' ', ',', '.', '!', '?'], StringSplitOptions.RemoveEmptyEntries);
        // What comes first in the sentence counts.
        return words.Take(3).Select(static word => Table.FirstOrDefault(row => row.Words.Contains(word)).Gesture)
            .FirstOrDefault(static known => known is not null) ?? "talking";
    }

    [GeneratedRegex("\\bI'm (?:so |very )?([a-z]+)")]
    private static partial Regex Feeling();
}
