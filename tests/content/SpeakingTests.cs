/*
 * Checks how spoken answers are listed, heard and scored. The answers come from the first round of
 * a show in the made pack: true ones must be in it, false ones not. Recorded sentences of the
 * narrator are turned into samples and judged by WordHearing against such answers, and WordHearing
 * must know what the activities accept. The steps of the stars are checked on their own.
 */
using ContentPack.Activities;
using Kivo.Hearing;
using Zerin.Engine;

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
        // First takes the first step that the share reaches, so the steps must run from the
        // highest minimum down. One of them must also be low enough for 2 of 10, or First throws.
        var steps = ActivityFile.Scoring.StarsEarned;
        Assert.Equal(stars, steps.First(step => right / (double)words >= step.Minimum).Stars);
        // The ways of counting round differently: 9 / 10f is about 0.89999998, just under the 0.9
        // of a double. The minimums must leave room for that, or nine of ten would miss its step.
        Assert.Equal(stars, steps.First(step => right / (float)words >= step.Minimum).Stars);
        Assert.Equal(stars, steps.First(step => 1 - ((words - right) / (float)words) >= step.Minimum).Stars);
    }

    /// <summary>What a child is, has, wants, needs and can is true whatever the picture shows. What it sees there is not.</summary>
    [Theory]
    [InlineData(4029, "What do you want?", "balloon present dog mommy water nothing")]
    [InlineData(4018, "What do you need?", "water hat mom toothbrush", "some toothbrush")]
    [InlineData(4003, "What do you have?", "shoe dogs cat bike")]
    [InlineData(4013, "What do you have in your house?", "cat mom windows")]
    [InlineData(4024, "What can you see from the ship?", "sun boat island cloud")]
    [InlineData(4028, "What can you see at night?", "stars owl cat")]
    [InlineData(4021, "What do you want to be?", "pilot king cat", "cats", "door", "five", "cheese")] // Nobody wants to be several.
    [InlineData(4015, "How do we get there?", "walk car bike plane", "cheese")]
    [InlineData(4014, "What can you do?", "climb jump sing", "cheese")]
    [InlineData(4016, "How are you?", "tired fine sick hungry", "cheese")]
    [InlineData(4010, "It's cold! What do you put on?", "hats mittens sweater coat", "haves", "cheese")]
    [InlineData(4025, "Who lives in the castle?", "king cat grandma", "cheese")]
    [InlineData(4026, "What are you playing?", "guitar piano drums", "cheese")]
    [InlineData(4001, "What do you see?", "turtle turtles", "crab", "boat")]
    [InlineData(4023, "What is it?", "bee bees bug bugs", "butterfly")] // It has the other names of its word, too.
    public void Questions_about_the_child_take_every_true_answer(int show, string _, string right, params string[] wrong)
    {
        var answers = AnswersOf(show);
        // The true answers are split at spaces into single words, while a wrong one is taken
        // whole, so "some toothbrush" is one answer.
        Assert.Equal([], right.Split(' ').Except(answers));
        Assert.Equal([], wrong.Intersect(answers));
    }

    /// <summary>In the sentences that are written down for the pictures each true word may stand.</summary>
    [Theory]
    [InlineData(4024, "I can see a planet.", Grade.Right)] // From the ship.
    [InlineData(4002, "I like oranges.", Grade.Right)] // And bananas?
    [InlineData(4015, "I can see a planet.", Grade.Other)]
    [InlineData(4001, "I see one whale.", Grade.Other)] // It is a turtle.
    public void A_child_answers_in_a_sentence(int show, string sentence, Grade grade)
    {
        var file = pack.Course.Sources.Recordings.Find("narrator", sentence)!; // The game says it somewhere.
        using var clip = AudioClip.Decode(sentence, File.ReadAllBytes(file))!; // And it is whole.
        var samples = new float[(int)(clip.Length * clip.SampleRate)];
        clip.ReadSamples(samples);
        // Brings the clip to the rate of the model by taking the sample at or just before each
        // moment, without blending. From 48000 to 16000, for example, sample 5 would be sample 15
        // of the clip. The double keeps the product from overflowing an int in longer clips.
        var said = Enumerable.Range(0, (int)(clip.Length * SoundModel.Rate)).Select(i => samples[(int)(i * (double)clip.SampleRate / SoundModel.Rate)]).ToArray();
        Assert.Equal(grade, WordHearing.Usual.Judge(said, AnswersOf(show))!.Grade);
    }

    [Fact]
    public void All_that_a_child_may_answer_can_be_heard()
    {
        var activities = pack.Read().Activities.Values.ToArray();
        // Rounds list their accepted answers, while activities of the type SPEECH_REC have them as
        // the texts of their words. A path that an activity lacks yields nothing and is no error.
        var answers = activities.SelectMany(static activity => activity.SelectTokens("content.game.rounds[*].correct_word.correct_responses[*]"))
            .Concat(activities.Where(static activity => (string?)activity["type"] == "SPEECH_REC").SelectMany(static activity => activity.SelectTokens("content.game.words[*].text")))
            .Select(static answer => (string)answer!) // The paths lead to texts.
            .Distinct().ToArray();
        // If the paths stopped matching, the list would be empty and the next check would pass
        // without testing a word.
        Assert.True(answers.Length > 300);
        Assert.Equal([], answers.Where(static answer => !WordHearing.Usual.Knows(answer))); // They need a line in server/hearing/words.tsv.
    }

    private string[] AnswersOf(int show) =>
        [.. pack.Read().Activities[show].SelectToken("content.game.rounds[0].correct_word.correct_responses")!.Select(static answer => (string)answer!)]; // It has answers.
}
