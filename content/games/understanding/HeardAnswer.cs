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

    /// <summary>Null where no picture is named, or where a "not" decides: "It's under the bed, not on the chair."</summary>
    private static Word? Find(Conversation talk)
    {
        var lines = talk.Lines.Where((_, number) => !IsRefused(number)).ToArray();
        var friends = talk.Lines.Select(static line => line.Speaker).Where(speaker => Friends.Names(talk.Question, speaker)).ToHashSet();
        var aboutFriends = lines.Where(line => friends.Any(friend => line.Speaker == friend || Friends.Names(line.Text, friend)));
        var last = FindLast(aboutFriends) ?? FindLast(lines);
        return last is null || Denials.IsIn(last.Value.Sentence) || Denials.IsIn(talk.Question) ? null : last.Value.Named;

        bool IsRefused(int number) => number + 1 < talk.Lines.Count && Vocabulary.WordsOf(talk.Lines[number + 1].Text).FirstOrDefault() == "no";

        (Word Named, string Sentence)? FindLast(IEnumerable<Spoken> said)
        {
            foreach (var sentence in said.SelectMany(static line => Denials.SentencesOf(line.Text)).Reverse())
            {
                // From its end, a word more each time: a teddy bear has two.
                var words = Vocabulary.WordsOf(sentence).ToArray();
                var ends = Enumerable.Range(1, words.Length).Select(count => string.Join(' ', words[^count..]));
                if (ends.Select(end => talk.Wrong.Prepend(talk.Right).FirstOrDefault(word => word.IsNamedIn(end))).OfType<Word>().FirstOrDefault() is { } named)
                {
                    return (named, sentence);
                }
            }

            return null;
        }
    }
}
