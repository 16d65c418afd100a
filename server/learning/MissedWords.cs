using Google.Protobuf;
using Kivo.Server.Rpc;

namespace Kivo.Server.Learning;

/// <summary>What a child got wrong is asked for again, by the moles of later lessons, until it is right in one of them.</summary>
internal sealed class MissedWords(ContentPack pack)
{
    private const int MostInGame = 2;

    // Who misses much shall not have to play longer: then the last questions make way.
    private const int LongestGame = 10;

    /// <summary>Contents are asked for by a family, not by a child.</summary>
    public static void MeetOnPath(Call call, string child) => call.Data.Do($"""
        INSERT INTO at_play (account, profile) VALUES ({call.Account}, {child})
        ON CONFLICT DO UPDATE SET profile = excluded.profile WHERE profile <> excluded.profile
        """);

    /// <param name="call">Of the game that reports it.</param>
    /// <param name="child">Who answered.</param>
    /// <param name="activity">In which it was asked.</param>
    /// <param name="target">The word's text or the address of its picture, as the games report it.</param>
    /// <param name="isRight">How it went.</param>
    public void Note(Call call, string child, int activity, string target, bool isRight)
    {
        if (pack.LessonOf(activity) is not { } lesson || pack.FindQuestion(target)?.CorrectWord.Image is not { } word)
        {
            return;
        }

        if (isRight)
        {
            call.Data.Do($"UPDATE missed_words SET is_known = 1 WHERE profile = {child} AND word = {word} AND lesson < {lesson.Number}");
        }
        else
        {
            call.Data.Do($"""
                INSERT INTO missed_words (profile, word, lesson) VALUES ({child}, {word}, {lesson.Number})
                ON CONFLICT DO UPDATE SET lesson = excluded.lesson, is_known = 0
                """);
        }
    }

    /// <summary>The activity's content, with what this child missed in earlier lessons.</summary>
    public IMessage ContentFor(Call call, string account, Activity activity)
    {
        if (activity.Content is not LpWordTapper.GetWordTapperContentResponse content || pack.LessonOf(activity.Id) is not { } lesson)
        {
            return activity.Content;
        }

        var own = content.Game.Rounds.SelectMany(static round => round.Phases).Select(static phase => phase.CorrectWord.Image).ToHashSet();
        var missed = call.Data.All(
                $"""
                SELECT word FROM missed_words JOIN at_play USING (profile)
                WHERE account = {account} AND lesson < {lesson.Number} AND NOT is_known ORDER BY lesson, word
                """,
                static row => row.GetString(0))
            .Where(word => !own.Contains(word)).Select(pack.FindQuestion).OfType<LpWordTapper.Phase>().Take(MostInGame).ToArray();
        if (missed.Length == 0)
        {
            return content;
        }

        var mine = content.Clone();
        var round = mine.Game.Rounds[^1];
        var others = round.Phases[^1].IncorrectWords.Count;
        for (var length = own.Count + missed.Length; length > LongestGame && round.Phases.Count > 0; length--)
        {
            round.Phases.RemoveAt(round.Phases.Count - 1);
        }

        foreach (var question in missed)
        {
            round.Phases.Add(new LpWordTapper.Phase
            {
                Label = question.Label,
                CorrectWord = question.CorrectWord,
                IncorrectWords = { question.IncorrectWords.Take(others) },
            });
        }

        return mine;
    }
}
