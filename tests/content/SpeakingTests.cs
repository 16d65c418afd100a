using Kivo.Hearing;

namespace ContentPack.Tests;

[Collection(PackTests.Name)]
public sealed class SpeakingTests(MadePack pack)
{
    [Fact]
    public void All_that_a_child_may_answer_can_be_heard()
    {
        var activities = pack.Read().Activities.Values.ToArray();
        var answers = activities.SelectMany(static activity => activity.SelectTokens("content.game.rounds[*].correct_word.correct_responses[*]"))
            .Concat(activities.Where(static activity => (string?)activity["type"] == "SPEECH_REC").SelectMany(static activity => activity.SelectTokens("content.game.words[*].text")))
            .Select(static answer => (string)answer!) // The paths lead to texts.
            .Distinct().ToArray();
        Assert.True(answers.Length > 300);
        Assert.Equal([], answers.Where(static answer => !WordHearing.Usual.Knows(answer))); // They need a line in server/hearing/words.tsv.
    }
}
