namespace Kivo.Analytics;

/// <summary>Knows the token that lets events in.</summary>
public interface ITokenProvider
{
    string GetEventToken();

    string GetEventToken(string url);
}
