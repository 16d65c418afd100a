using App.SpeakingPractice.Scripts.Core;
using App.SpeechProduction.Scripts.Core;
using App.SpeechProduction.Scripts.Game;
using App.UI.Kit;
using Zerin.Engine;

namespace Kivo.Tests.Speaking;

public sealed class SpeakingModelTests
{
    private static readonly LpActivityV2.StarInfo[] Steps =
        [new() { Minimum = 0.875f, Stars = 3 }, new() { Minimum = 0.5f, Stars = 2 }, new() { Minimum = 0.25f, Stars = 1 }, new()];

    [Theory]
    [InlineData(3, 2, 2, 2, 2)]
    [InlineData(3, 2, 2, 2, 1)]
    [InlineData(2, 2, 2, 1, 0)]
    [InlineData(1, 2, 0, 0, 0)]
    [InlineData(0, 1, 0, 0, 0)]
    public void Both_games_give_stars_for_what_was_said(int stars, params int[] grades)
    {
        var practice = new SpeakingPracticeModel([.. grades.Select(static _ => new LpActivityV2.Word())], Steps, hasMic: true);
        var show = new SpeechProductionDataModel([.. grades.Select(static _ => new LpSpeechProduction.SpeechProductionRound())], Steps, hasMic: true);
        foreach (var (round, grade) in grades.Index())
        {
            practice.UpdateRoundScore(round, grade, similarityScore: 1);
            practice.UpdateRoundScore(round, score: 0, similarityScore: 0);
            show.UpdateRoundResult(round, grade, similarityScore: 1);
            show.UpdateRoundResult(round, score: 0, similarityScore: 0);
        }

        Assert.Equal((stars, stars), (practice.StarsEarned, show.Stars));
    }

    [Fact]
    public void Without_a_microphone_there_is_one_star() =>
        Assert.Equal(1, new SpeakingPracticeModel([new()], Steps, hasMic: false).StarsEarned);

    [Fact]
    public void Lights_run_round_the_ring_and_end_in_time()
    {
        var bulbs = Enumerable.Range(0, 6).Select(static _ => new SpriteRenderer()).ToArray();
        var isOver = false;
        var snake = new SnakeSequencer(length: 2, cycleTime: 0.1f, totalDuration: 0.35f, Palette.Sun, Palette.Line) { OnComplete = () => isOver = true };
        Assert.Equal(["......", "##....", ".##...", "..##.."], Enumerable.Range(0, 4).Select(step => Run(snake, step == 0 ? 0.05f : 0.1f)));
        Assert.True(isOver);
        Assert.False(snake.CanUpdate());

        string Run(LightSequencer lights, float seconds)
        {
            lights.Update(seconds, bulbs);
            return string.Concat(bulbs.Select(static bulb => bulb.Colour == Palette.Sun ? '#' : '.'));
        }
    }
}
