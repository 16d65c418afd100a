using ContentPack.Lessons;

namespace ContentPack.Games.Understanding;

/// <summary>What the friend who stands beside the pictures calls out after an answer.</summary>
internal static class Praise
{
    public static IEnumerable<string> Of(Game game, string friend) =>
        new[] { "Yes! That's right!", "Great!", "Good job!", "Wow!", "Hooray!", "You did it!" }.Select(line => game.Voices.AddressOf(line, friend));

    /// <summary>What happens on the board meanwhile.</summary>
    public static IEnumerable<string> Films(Game game, Course course) =>
        course.Read<Celebrations>("games/understanding/celebrations.yaml").Films
            .Where(film => course.Friends.FindStranger(film, game) is null).Select(film => game.Films.AddressOf(film));

    public static IEnumerable<string> AfterMistakes(Game game, string friend) =>
        new[] { "Almost!", "Try again!" }.Select(line => game.Voices.AddressOf(line, friend));

    private sealed record Celebrations(IReadOnlyList<string> Films);
}
