using ContentPack.Activities;
using Kivo.Hearing;

namespace ContentPack.Tests;

[Collection(PackTests.Name)]
public sealed class SpeakingTests(MadePack pack)
{
    [Theory]
    [InlineData(9, 10, 3)]
    [InlineData(3, 5, 2)]
    [InlineData(3, 10, 1)]
    [InlineData(2, 10, 0)]
    public void A_share_that_meets_a_step_of_the_stars_reaches_it_however_a_game_counts(int right, int words, int stars)
    {
        var steps = ActivityFile.Scoring.StarsEarned;
        Assert.Equal(stars, steps.First(step => right / (double)words >= step.Minimum).Stars);
        Assert.Equal(stars, steps.First(step => right / (float)words >= step.Minimum).Stars);
        Assert.Equal(stars, steps.First(step => 1 - ((words - right) / (float)words) >= step.Minimum).Stars);
    }

    /// <summary>What a child is, has, wants and can is true whatever the picture shows. What it sees there is not.</summary>
    [Theory]
    [InlineData(4016, true, "I'm very tired", "I'm fine", "I'm fine, thank you")]
    [InlineData(4021, true, "pilot", "I want to be an astronaut")]
    [InlineData(4005, true, "juice, please", "can I have an apple")]
    [InlineData(4014, true, "climb", "I can jump")]
    [InlineData(4003, true, "I have a dog", "teddy bear")]
    [InlineData(4028, true, "stars", "an owl")] // Not in the picture, but at night.
    [InlineData(4001, false, "crab", "I see a whale")]
    public void Questions_about_the_child_take_every_true_answer(int show, bool isRight, params string[] answers)
    {
        var right = pack.Read().Activities[show].SelectToken("content.game.rounds[0].correct_word.correct_responses")!.Select(static answer => (string)answer!);
        Assert.Equal(isRight ? answers : [], answers.Intersect(right));
    }

    [Fact]
    public void What_a_word_is_also_called_is_right_in_the_same_sentences_and_so_are_several_of_it()
    {
        var bee = pack.Read().Activities[4023].SelectToken("content.game.rounds[0].correct_word.correct_responses")!.Select(static answer => (string)answer!).ToArray(); // It has answers.
        Assert.Equal(["it's a bug", "bees", "bugs"], new[] { "it's a bug", "bees", "bugs", "it's a butterfly" }.Intersect(bee));
    }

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
