using ContentPack.Lessons;
using ContentPack.Speech;

namespace ContentPack.Games.Understanding;

/// <summary>
/// Listens to a talk as a child does: the picture that is named last is the answer, unless the next one says no to it. Who is asked
/// about a friend remembers what he has said and been told.
/// </summary>
internal static class HeardAnswer
{
    /// <exception cref="Building.SourceException">The talk has another answer than the one that counts as right.</exception>
    public static void Check(Conversation talk)
    {
        if (Find(talk) is { } heard && heard != talk.Right)
        {
            throw talk.Mistake(
                $"\"{talk.Question}\" has the answer \"{talk.Right.Text}\", but what they say last is \"{heard.Text}\", " +
                "and so a child will tap that; change \"right\" and \"wrong\", or what they say");
        }
    }

    private static Word? Find(Conversation talk)
    {
        var lines = talk.Lines.Where((_, number) => !IsDenied(number)).ToArray();
        var friends = talk.Lines.Select(static line => line.Speaker).Where(speaker => Friends.Names(talk.Question, speaker)).ToHashSet();
        return Last(lines.Where(line => friends.Any(friend => line.Speaker == friend || Friends.Names(line.Text, friend)))) ?? Last(lines);

        bool IsDenied(int number) => number + 1 < talk.Lines.Count && Vocabulary.WordsOf(talk.Lines[number + 1].Text).FirstOrDefault() == "no";

        Word? Last(IEnumerable<Spoken> said) => said.SelectMany(static line => Vocabulary.WordsOf(line.Text))
            .Select(said => talk.Wrong.Prepend(talk.Right).FirstOrDefault(word => word.IsNamedIn(said))).LastOrDefault(static word => word is not null);
    }
}
