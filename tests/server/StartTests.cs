using System.Diagnostics;

namespace Kivo.Server.Tests;

public class StartTests
{
    [Fact]
    public async Task A_first_start_gets_through_to_the_path()
    {
        var watch = Stopwatch.StartNew();
        await using var family = await Family.Start();
        var account = await family.Call<AcAccount.GetResponse>(new AcAccount.GetRequest());
        Assert.Equal(2, account.ProfileUuids.Count);
        var position = await family.Call<PsPath.GetProgressResponse>(new PsPath.GetProgressRequest { ProfileUuid = family.Child });
        Assert.Equal("farm", position.LessonId);
        TestContext.Current.TestOutputHelper!.WriteLine($"{watch.ElapsedMilliseconds} ms");
    }
}
