namespace ContentPack.Lessons;

/// <summary>
/// A word that a child knows from an earlier world, and how it comes back: in some worlds a game asks for it, in others it is only
/// seen beside a question. Worlds are counted by their turns.
/// </summary>
/// <param name="word">The word.</param>
/// <param name="home">Where it was new.</param>
/// <param name="last">The end of the course.</param>
/// <param name="asked">Where the worlds' files ask for it by themselves.</param>
internal sealed class OldWord(Word word, int home, int last, IEnumerable<int> asked)
{
    // So many worlds after its own it is met again: the longer a word is known, the more seldom it is needed.
    private static readonly int[] Meetings = [1, 3, 6, 10, 15];

    // So many worlds after its own it is asked for, so many after that question again, and so on. The last number holds until the end.
    private static readonly int[] Rests = [1, 3, 6, 12];

    private readonly HashSet<int> _asked = [.. asked.Where(turn => turn > home)];

    // Asked for, or seen.
    private readonly HashSet<int> _met = [];

    public Word Word => word;

    /// <summary>In how many worlds it is asked for, as far as that is known.</summary>
    public int TimesAsked => _asked.Count;

    public bool IsAskedIn(int turn) => _asked.Contains(turn);

    public bool IsMetIn(int turn) => _met.Contains(turn);

    public bool WasAskedEnough(int turn) => _asked.Count(asked => asked <= turn) >= Returns.TimesAskedIn(turn - home);

    /// <summary>
    /// How many worlds it can still do without a question; less than 1 when one is due. What the next world asks for by itself
    /// counts already.
    /// </summary>
    public int WorldsToQuestion(int turn)
    {
        var questions = _asked.Where(asked => asked <= turn + 1).ToArray();
        return questions.Append(home).Max() + Rests[Math.Min(questions.Length, Rests.Length - 1)] - turn;
    }

    /// <summary>How many worlds it can still wait until it is met again; less than 1 when its time has come.</summary>
    public int WorldsToMeeting(int turn)
    {
        var missing = Math.Min(Returns.Times, last - home) - _met.Count;
        return missing <= 0 ? int.MaxValue : Math.Min(home + Meetings[_met.Count], last + 1 - missing) - turn;
    }

    public void AskIn(int turn)
    {
        _asked.Add(turn);
        _met.Add(turn);
    }

    public void ShowIn(int turn) => _met.Add(turn);

    /// <summary>Its question makes room for another word.</summary>
    public void LeaveOutOf(int turn)
    {
        _asked.Remove(turn);
        _met.Remove(turn);
    }
}
