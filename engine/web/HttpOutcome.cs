namespace Zerin.Engine;

public enum HttpOutcome
{
    Success,

    /// <summary>The server answered with a status of 400 or above.</summary>
    HttpError,

    /// <summary>No answer: no connection, or it broke.</summary>
    NetworkError,
    Timeout,
    Aborted,
}
