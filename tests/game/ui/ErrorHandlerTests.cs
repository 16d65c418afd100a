using App.ErrorHandler.Scripts;
using App.UI.Errors;
using Kivo.Api;
using Zerin.Engine;

namespace Kivo.Tests.Ui;

public sealed class ErrorHandlerTests : IDisposable
{
    private readonly SampleStage _game = new();
    private readonly ErrorHandlerService _handler = new(new Kivo.Api.Api(default), new ErrorPopup());

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(123118, "validate_app_version", false, "")]
    [InlineData(117117, "session_validate", true, "Error code 117117")]
    [InlineData(5, "account_login", true, "")]
    [InlineData(42, "profile_get", true, "Error code 42")]
    public void Parents_hear_only_of_errors_that_nobody_deals_with(int code, string endpoint, bool isAnswered, string message)
    {
        _game.Run(0.5);

        Assert.Equal(isAnswered, _handler.ProcessApiError(code, endpoint));

        _game.Run(0.5);
        Assert.Equal(message.Length > 0, _game.Reads("Close the game") && _game.Reads(message));
    }

    [Fact]
    public void The_latest_error_waits_for_the_popup_and_its_button_acts_once()
    {
        _handler.ProcessApiError(42, "profile_get");
        _handler.ProcessClientError(typeof(NoConnectionException), "profile_get");
        _game.RunUntil(() => _game.Reads("The game can't reach its data right now."));
        Assert.False(_game.Reads("Error code"));

        _game.Run(0.5);
        _game.Click("Try again");
        _game.Run(0.1);
        Assert.False(_game.Reads("The game can't reach its data right now."));
        Assert.False(_game.Game.IsQuitAsked);
        Assert.NotEqual("Stage", Scene.Active.Name);
    }
}
