namespace Zerin.Engine;

/// <summary>
/// Links that open the game. One comes as the first argument of the program; a second start of the game hands its own
/// to the running one. The one that started the game waits for the first listener.
/// </summary>
public static class DeepLinks
{
    /// <summary>Raised on the frame loop, in a later step than the one in which the listener was added.</summary>
    public static event Action<DeepLink>? Received
    {
        add => Own.Received += value;
        remove => Own.Received -= value;
    }

    private static DeepLinkInbox Own => Game.Current.Single<DeepLinkInbox>();

    /// <summary>
    /// For the very start of the program: brings the game that runs already to the front, and gives it the link if there
    /// is one. When it was taken, there is nothing left to do but to end.
    /// </summary>
    public static Handover HandToRunningGame(string gameId, IReadOnlyList<string> arguments) =>
        DeepLinkDoor.HandIn(gameId, arguments is [var link, ..] && DeepLink.IsLink(link) ? link : "");

    /// <summary>From now on later starts bring this game to the front, and their links come here.</summary>
    public static void ListenToLaterStarts(string gameId) => Loop.Forget(Own.Listen(gameId));
}
