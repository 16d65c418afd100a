using App.Feedback.Scripts;
using App.RateThisApp.Scripts;
using App.UI.Kit;
using BuildVariant.Scripts;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Kivo.Tests.LearningPath;
using Zerin.Engine;

namespace Kivo.Tests.Account;

public sealed class ParentPromptTests
{
    [Theory]
    [InlineData("0", false)]
    [InlineData("0 23", false)]
    [InlineData("0 24", false)]
    [InlineData("0 23 25", true)]
    [InlineData("0 25 later 47", false)]
    [InlineData("0 25 later 49", true)]
    [InlineData("0 25 answered 999", false)]
    public void Parents_are_asked_after_sessions_on_two_days(string hours, bool isAsked)
    {
        using var game = new JudgedGame(static devices => devices with { Platform = new Platform(PlatformKind.Android) });
        var service = new RateAppService();
        var start = game.Clock.UtcNow;
        foreach (var word in hours.Split(' '))
        {
            switch (word)
            {
                case "later":
                    service.SetSnoozed();
                    start = game.Clock.UtcNow;
                    break;
                case "answered":
                    service.SetDone();
                    break;
                default:
                    game.Clock.UtcNow = start.AddHours(int.Parse(word));
                    service.SetSession("", "");
                    break;
            }
        }

        Assert.Equal(isAsked, service.IsTimeToShow());
    }

    [Theory]
    [InlineData("yesterday")]
    [InlineData("4611686018427387903")]
    public void A_broken_note_does_not_stop_a_parent_from_signing_in(string note)
    {
        using var game = new JudgedGame();
        Preferences.SetString("feedback_last_session", note);
        var service = new FeedbackService();
        service.SetSession("", "");
        Assert.Equal(1, service.SessionCount);
    }

    [Fact]
    public void A_question_waits_on_the_path_and_lets_the_child_play_afterwards()
    {
        using var home = new TestHome();
        using var game = new PathVisit(home);
        BuildVariantSystem.Config.FeedbackServiceEnabled = true;
        Preferences.SetInt("feedback_session_count", 3);
        game.PlayActivity();
        game.RunUntil(() => game.Reads("What do you think?"));
        game.Run(0.5);
        game.Click(((Popup)game.Find("Feedback")).CloseButton!); // Every question has one.
        game.Run(1);
        game.PlayActivity();
        Assert.False(game.Reads("What do you think?"));
    }

    [Fact]
    public void A_message_is_kept_until_it_has_arrived()
    {
        using var home = new TestHome();
        using var game = new PathVisit(home);
        var ends = 0;
        Loop.Forget(FeedbackUtility.ShowFeedback(() => ends++));
        game.RunUntil(() => game.TryFind("Send") is not null);
        game.Run(0.5);
        game.Click("Message");
        game.Type("Lovely!");

        game.Network.Refuse("SubmitInquiry");
        game.Click("Send");
        game.RunUntil(() => game.Reads("could not be sent"), 60);
        Assert.True(game.Reads("Lovely!"));

        game.Network.Heal();
        game.Click("Send");
        game.RunUntil(() => game.Reads("Thank you!"));
        Assert.Equal(0, ends);
        game.Run(0.5);
        game.Click("OK");
        game.Run(1);
        Assert.Equal(1, ends);
        Assert.Equal("Lovely!", AcSupport.InquiryRequest.Parser.ParseFrom(game.Network.Sent.Last(static request => request.Url.Contains("SubmitInquiry")).Body).Message);
    }

    [Fact]
    public void An_old_game_on_a_phone_only_leads_to_the_new_one()
    {
        using var game = new GameHarness(change: static devices => devices with { Platform = new Platform(PlatformKind.Android) });
        game.Network.Answer("/Android/catalog.json", """{ "assets": {} }""");
        game.Network.Answer("ValidateAppVersion", new LibraryResponse.ResponseObj
        {
            Success = true,
            Payload = Any.Pack(new AcSession.ValidateAppVersionResponse { IsSupported = false }),
        }.ToByteArray());
        game.RunUntil(() => game.Reads("Get the new version"), 30);
        game.Uncover();

        game.Click("Get the new version");
        game.AnswerGate(isRight: false);
        game.Run(0.5);
        Assert.True(game.Reads("Get the new version"));
        Assert.Empty(game.OpenedPages);

        game.Click("Get the new version");
        game.AnswerGate(isRight: true);
        Assert.EndsWith("/store", Assert.Single(game.OpenedPages));
    }
}
