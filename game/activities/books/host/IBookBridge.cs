using Zerin.BookPlayer.V3;
using Zerin.Promises.V1.Interfaces;

namespace BookPlayer.Scripts.Bookplayer;

/// <summary>The way from an activity to its book. Who wants to hear of it listens before it is loaded.</summary>
public interface IBookBridge
{
    /// <summary>The last word was read, with the share as at the end.</summary>
    event Action<float>? OnAllSaidEvent;

    /// <summary>With the share that was read, from 0 to 1.</summary>
    event Action<float>? OnBookEndEvent;

    /// <summary>The child wants to leave.</summary>
    event Action? OnBackEvent;

    bool IsBridgeReady { get; set; }

    /// <returns>Resolves when the book lies on the table.</returns>
    IPromise LoadBook(BookPlayerContext context, BookPlayerData data);

    IPromise LoadBook(BridgeArguments args);
}
