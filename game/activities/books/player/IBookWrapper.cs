using Zerin.Promises.V1.Interfaces;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Builds an open book and tells what becomes of it.</summary>
public interface IBookWrapper
{
    Action<bool>? OnFavoriteUpdated { get; set; }

    /// <summary>The last word was read, with the share as at the end.</summary>
    Action<float>? OnAllSaid { get; set; }

    /// <summary>With the share that was read, from 0 to 1.</summary>
    Action<float>? OnBookEnd { get; set; }

    Action? OnBookReady { get; set; }

    /// <summary>The child wants to leave.</summary>
    Action? OnBackNavigation { get; set; }

    Action<ISessionValues>? UpdateActivitySession { get; set; }

    /// <summary>In which way the book was read before; empty when it wasn't.</summary>
    string CurrentMode { get; }

    double PreviousTime { get; }

    void StorePayloadValues(ActivitySessionPayload.Session session);

    bool IsActivitySessionActive();

    /// <returns>Resolves when the book is there, fails when it can't be built.</returns>
    IPromise Initialize(BookPlayerData data);
}
