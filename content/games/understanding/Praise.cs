using ContentPack.Lessons;

namespace ContentPack.Games.Understanding;

/// <summary>What Kivo, who stands beside the pictures, calls out after an answer.</summary>
internal static class Praise
{
    private const string Kivo = "kivo";

    public static IEnumerable<string> Of(Game game) =>
        new[] { "Yes! That's right!", "Great!", "Good job!", "Wow!", "Hooray!", "You did it!" }.Select(line => game.Voices.AddressOf(line, Kivo));

    public static IEnumerable<string> AfterMistakes(Game game) =>
        new[] { "Almost!", "Hmm. Try again!", "Try again!" }.Select(line => game.Voices.AddressOf(line, Kivo));
}
