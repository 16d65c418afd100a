using System.Text;

namespace Zerin.Engine;

/// <summary>How a request ended. The error is empty after a success.</summary>
public sealed record HttpResult(HttpOutcome Outcome, int Status, byte[] Body, string Error)
{
    /// <summary>Where the answer came from, which the server may have led to; null where nothing is known.</summary>
    public string? Address { get; init; }

    public bool Succeeded => Outcome == HttpOutcome.Success;
    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>What a server answered: a success below status 400.</summary>
    public static HttpResult Answer(int status, byte[] body) => status < 400
        ? new(HttpOutcome.Success, status, body, "")
        : new(HttpOutcome.HttpError, status, body, $"The server answered with status {status}.");

    /// <summary>No answer came.</summary>
    public static HttpResult NoAnswer(HttpOutcome outcome, string error) => new(outcome, 0, [], error);
}
