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
    /// For the very start of the program: gives its link to the game that runs already. After true there is nothing
    /// left to do but to end.
    /// </summary>
    public static bool HandToRunningGame(string gameId, IReadOnlyList<string> arguments) =>
        arguments is [var link, ..] && DeepLink.IsLink(link) && DeepLinkDoor.HandIn(gameId, link);

    /// <summary>Takes the links of later starts from now on.</summary>
    public static void ListenToLaterStarts(string gameId) => Loop.Forget(Own.Listen(gameId));
}
