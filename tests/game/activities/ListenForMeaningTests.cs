/*
 * Plays a listening activity through the whole game, from the opening film to stars and tickets.
 * xUnit makes a new instance for each test, so the constructor opens the activity anew in a
 * harness of its own and Dispose closes it. The tests drive the game by running time until a
 * condition holds, then clicking by name or answering through MeaningChild, and judge it by the
 * sounds, gestures and messages that come back.
 */
using App.Activities.Understanding;
using App.ScoreScreen.Scripts;
using Kivo.Rules;
using Zerin.Engine;

namespace Kivo.Tests.Understanding;

public sealed class ListenForMeaningTests : IDisposable
{
    private const int FriendsTalk = 3300;

    private readonly GameHarness _game = new();
    /// <summary>
    /// Handed out when the activity opens and filled while the game runs, so it is read at the end
    /// of a test.
    /// </summary>
    private readonly IReadOnlyList<string> _told;

    public ListenForMeaningTests() => _told = _game.OpenActivity(FriendsTalk);

    private bool IsFilmOn => Scene.FindAll<VideoPlayer>().Any(static player => player.IsPlaying);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_child_watches_again_errs_gets_there_and_may_play_again_for_more_stars()
    {
        _game.RunUntil(() => _game.TryFind("Hear again") is { ActiveInTree: true }, 30, "the pictures");
        _game.Click("Hear again");
        _game.RunUntil(() => IsFilmOn, 5, "the conversation again");
        MeaningChild.Answer(_game, "hen");
        _game.RunUntil(() => IsHeard("voice_almost"), 5, "comfort");
        MeaningChild.Answer(_game, "cow");
        _game.RunUntil(() => IsHeard("voice_great_job"), 5, "praise");
        _game.RunUntil(() => IsFilmOn, 10, "the friends' joy");

        _game.ClickWhenReady("Submit", 20);
        _game.ClickWhenReady("Again");
        // No mistake this time, so all three stars are due.
        MeaningChild.Answer(_game, "cow");
        _game.ClickWhenReady("Submit", 20);
        _game.RunUntil(() => _game.Find<ScoreScreenController>().Stars == 3, 10, "all stars");
        _game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], _told);
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData("hen", "think", OwnEffects.Wrong)]
    [InlineData("cow", "cheer", OwnEffects.SecondStar)]
    public void The_friend_is_glad_about_the_right_picture_alone(string word, string gesture, string sound)
    {
        _game.RunUntil(() => _game.TryFind("Hear again") is { ActiveInTree: true }, 30, "the pictures");
        var gestures = new List<string>();
        // Listens before the click, because a gesture is reported just once, when it starts.
        _game.Find<MeaningGame>().Stage.Host.Node.Need<Skeleton>().EntryStarted += entry => gestures.Add(entry.Animation);
        _game.Click(word);
        _game.Run(seconds: 0.1);
        Assert.Contains(gesture, gestures);
        Assert.True(IsHeard(sound));
    }

    [Fact]
    public void A_silent_child_is_asked_again_once()
    {
        _game.RunUntil(() => IsHeard("voice_lets_go"), 30, "the reminder");
        // Lets the reminder end first, or the loop would hear the same playback and fail. The loop
        // then listens for 16 times 0.5, that is 8 seconds.
        _game.RunUntil(() => !IsHeard("voice_lets_go"));
        for (var i = 0; i < 16; i++)
        {
            _game.Run(seconds: 0.5);
            Assert.False(IsHeard("voice_lets_go"));
        }
    }

    private bool IsHeard(string line) => _game.Sounds.Any(sound => sound.Clip == line);
}
