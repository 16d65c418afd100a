namespace Zerin.Engine.Tests;

public sealed class LogTests
{
    [Theory]
    [InlineData("Loading: https://a.b/c?token=abc&x=1 now", "Loading: https://a.b/c?... now")]
    [InlineData("kivo://login?%7B%22token%22", "kivo://login?...")]
    [InlineData("{\"internal_token\": \"a b\", \"name\": 1}", "{\"internal_token\": ..., \"name\": 1}")]
    [InlineData("Authorization: abc", "Authorization: ...")]
    [InlineData("Authorization: Bearer abc", "Authorization: ...")]
    [InlineData("http://ann:abc@a.b/c, then b@c.d", "http://a.b/c, then b@c.d")]
    [InlineData("Is this a token? Yes", "Is this a token? Yes")]
    public void Tokens_and_queries_are_never_written(string text, string expected)
    {
        using var game = new GameDriver();
        var heard = new List<string>();
        Log.Logged += entry => heard.Add(entry.Text);
        Log.Info(text);
        game.Step();
        Assert.Equal([expected], heard);
    }

    [Fact]
    public void Each_message_is_heard_once_on_the_loop_and_a_failing_listener_stops_nothing()
    {
        using var game = new GameDriver();
        var heard = new List<(string, int)>();
        Log.Logged += _ => throw new InvalidOperationException();
        Log.Logged += entry => heard.Add((entry.Text, Environment.CurrentManagedThreadId));
        var work = Background.Run(Work, CancellationToken.None);
        game.RunUntil(() => work.IsCompleted);
        game.Step(2);
        Assert.Equal([("from beside", Environment.CurrentManagedThreadId)], heard);

        static int Work()
        {
            Log.Info("from beside");
            return 0;
        }
    }
}
