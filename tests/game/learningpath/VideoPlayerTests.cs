using Kivo.Tests.Ui;
using Zerin.VideoPlayer.Helpers;

namespace Kivo.Tests.LearningPath;

public sealed class VideoPlayerTests : IDisposable
{
    private const string Film = "https://cdn.example/content/videos/Welcome/en-us/child_lp_intro.mp4";

    private readonly SampleStage _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>The statistics know a film by the number that its name gives.</summary>
    [Theory]
    [InlineData(Film, "LearningPathFtue", "welcome", "LearningPathFtue", 1169547533)]
    [InlineData(Film, "", "welcome", "child_lp_intro.mp4", 1262225837)]
    [InlineData("http://127.0.0.1:1/content/videos/welcome.mp4", "LearningPathFtue", "videos", "LearningPathFtue", 1169547533)]
    [InlineData("http://127.0.0.1:1/content/activities/1.2/Desktop/arrival-japan_1.film", "", "arrival", "arrival-japan_1.film", 1413944966)]
    [InlineData("https://cdn.example/intro.mp4", "LearningPathFtue", "", "", 0)]
    public void A_film_is_described_by_its_address_and_where_it_is_shown(string url, string title, string type, string name, int id)
    {
        var data = new VideoAnalyticsHelper(null).GetVideoData(url, title);

        Assert.Equal((type, name, id), (data.VideoType, data.VideoName, data.VideoId));
    }
}
