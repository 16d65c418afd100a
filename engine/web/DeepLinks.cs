namespace Zerin.Engine;

/// <summary>
/// Links that open the game. One comes as the first argument of the program; a second start of the game hands its own
/// to the running one. The one that started the game waits for the first listener.
/// </summary>
public static class DeepLinks
{
    public static event Action<DeepLink>? Received
    {
        add => throw new NotImplementedException();
        remove => throw new NotImplementedException();
    }
}
