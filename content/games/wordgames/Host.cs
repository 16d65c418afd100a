using ContentPack.Lessons;

namespace ContentPack.Games.WordGames;

/// <summary>One of the friends, who stands beside the game and is glad with the child.</summary>
internal static class Host
{
    private static readonly string[] Glad = ["Great!", "Good job!", "Hooray!", "Wow!", "Yes! That's right!"];
    private static readonly string[] Consoling = ["Almost!", "Oh no!"];
    private static readonly string[] Cheering = ["Try again!"];

    public static LpWordTapper.GameHost For(Game game, Course course, int secondsBeforeRepeat)
    {
        var name = course.Friends.MetAt(game).MinBy(friend => Dice.Throw(game.Number, friend))!; // Kivo is always there.
        return new()
        {
            Name = name,
            Welcome = game.Voices.AddressOf("Let's play!", name),
            SecondsBeforeRepeat = secondsBeforeRepeat,
            Reactions = new() { Correct = { Lines(Glad) }, Incorrect = { Lines(Consoling) }, TryAgain = { Lines(Cheering) } },
        };

        IEnumerable<string> Lines(string[] texts) => texts.Select(text => game.Voices.AddressOf(text, name));
    }
}
