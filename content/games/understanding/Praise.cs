using ContentPack.Lessons;

namespace ContentPack.Games.Understanding;

/// <summary>What Kivo, who stands beside the pictures, calls out after an answer.</summary>
internal static class Praise
{
    private const string Kivo = "kivo";

    public static IEnumerable<string> Of(Game game) =>
        new[] { "Yes! That's right!", "Great!", "Good job!", "Wow!", "Hooray!", "You did it!" }.Select(line => game.Voices.AddressOf(line, Kivo));

    /// <summary>What happens on the board meanwhile.</summary>
    public static IEnumerable<string> Films(Game game, Course course) =>
        course.Read<Celebrations>("games/understanding/celebrations.yaml").Films.Select(film => game.Films.AddressOf(film));

    public static IEnumerable<string> AfterMistakes(Game game) =>
        new[] { "Almost!", "Hmm. Try again!", "Try again!" }.Select(line => game.Voices.AddressOf(line, Kivo));

    private sealed record Celebrations(IReadOnlyList<string> Films);
}
