namespace Kivo.Server.Tests;

public class MissedWordTests
{
    private const int Moles = 6;

    [Theory]
    [InlineData("cow")]
    [InlineData("picture_cow")]
    public async Task What_a_child_got_wrong_comes_back_in_a_later_lesson_until_it_is_right_there(string cow)
    {
        await using var family = await Family.Start();
        await family.Position();
        await Answer(family, activity: 1, cow, isRight: false);
        await Answer(family, activity: 1, cow, isRight: true);
        Assert.Equal(["picture_sun", "picture_cow"], await Asked(family));

        var sister = (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
        (family.Child, sister) = (sister, family.Child);
        await family.Position();
        Assert.Equal(["picture_sun"], await Asked(family));

        family.Child = sister;
        await family.Position();
        await Answer(family, Moles, cow, isRight: false);
        Assert.Equal(["picture_sun"], await Asked(family)); // Not in this lesson any more, but in those to come.
        await Answer(family, activity: 1, cow, isRight: false);
        await Answer(family, Moles, cow, isRight: true);
        Assert.Equal(["picture_sun"], await Asked(family));
    }

    private static async Task Answer(Family family, int activity, string word, bool isRight)
    {
        var session = await family.Launch(activity, lesson: "farm");
        await family.Call<PsActivitySession.RecordWordScoreResponse>(new PsActivitySession.RecordWordScoreRequest
        {
            ProfileUuid = family.Child,
            ActivitySessionUuid = session,
            TargetWord = word,
            IsCorrect = isRight,
        });
    }

    private static async Task<IEnumerable<string>> Asked(Family family) => (await family.Open(Moles)).Unpack<LpWordTapper.GetWordTapperContentResponse>()
        .Game.Rounds.SelectMany(static round => round.Phases).Select(static phase => phase.CorrectWord.Image);
}
