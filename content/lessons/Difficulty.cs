namespace ContentPack.Lessons;

/// <summary>How hard something may be: 0 for the first game of the course, 1 at its very end.</summary>
public readonly record struct Difficulty(double Share)
{
    // A game ends a good deal harder than it began; so the course itself only climbs the rest of the way.
    private const double WithinGame = 0.3;

    /// <summary>One of the phases of a game, which gets harder from phase to phase.</summary>
    /// <param name="phase">Counted from 0.</param>
    /// <param name="phases">How many there are.</param>
    public Difficulty In(int phase, int phases) => new((Share * (1 - WithinGame)) + (phases > 1 ? WithinGame * phase / (phases - 1) : 0));

    /// <summary>Between a value for beginners and one for the end: <c>difficulty.Between(3, 8)</c> moles.</summary>
    public int Between(int easy, int hard) => (int)Math.Round(Between((double)easy, hard), MidpointRounding.AwayFromZero);

    public double Between(double easy, double hard) => easy + ((hard - easy) * Share);
}
