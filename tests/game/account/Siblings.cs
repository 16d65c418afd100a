using App.Account;
using Zerin.State;

namespace Kivo.Tests.Account;

internal static class Siblings
{
    private static AccountModel Family => GlobalContext.Need<AccountModel>();

    /// <summary>The family gets one more child, who plays from here on.</summary>
    /// <returns>Who has played before.</returns>
    public static string LetBrotherPlay(this GameHarness game)
    {
        var sister = Family.ProfileModel.ActiveProfileUuid!; // Somebody plays.
        var brother = Family.ProfileModel.CreateDefaultChild(Family.GroupUuid!); // Who plays has one.
        game.RunUntil(() => brother.IsCompletedSuccessfully, what: "a brother");
        var uuid = brother.GetAwaiter().GetResult()!; // He is there.
        var family = Family.ProfileModel.GetProfileInfoFromApi([.. Family.ProfileUuids, uuid]);
        game.RunUntil(() => family.IsCompletedSuccessfully, what: "the whole family");
        LetPlay(uuid);
        return sister;
    }

    public static void LetPlay(string child) => Assert.True(Family.ProfileModel.ChangeProfile(child));
}
