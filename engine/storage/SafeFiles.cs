using System.Collections.Concurrent;

namespace Zerin.Engine;

/// <summary>
/// Small files of the player that a power cut doesn't take. A slow disk needs longer for them than a picture may wait, so
/// they are written beside the loop.
/// </summary>
public sealed class SafeFiles : IDisposable
{
    private readonly Folder _folder = Folders.Current.Persistent;

    // The newest text of each; null for a file that has to go.
    private readonly ConcurrentDictionary<string, string?> _due = [];

    private readonly Lock _oneWriter = new();

    public static SafeFiles Current => Game.Current.Single<SafeFiles>();

    /// <summary>
    /// Ends when the disk has this and all that was set before. False when it refuses something, which is tried again with
    /// the next change, and at the end of the game.
    /// </summary>
    /// <param name="name">As in a <see cref="Folder"/>.</param>
    /// <param name="text">Null deletes the file.</param>
    public Task<bool> Set(string name, string? text)
    {
        _due[name] = text;
        return Background.Run(WriteDue, CancellationToken.None);
    }

    public void Dispose() => WriteDue();

    private bool WriteDue()
    {
        lock (_oneWriter)
        {
            foreach (var file in _due.ToArray())
            {
                try
                {
                    Write(file.Key, file.Value);
                    _due.TryRemove(file); // Unless there is a newer text by now.
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException)
                {
                    Log.Warning($"'{file.Key}' can't be written now, and is tried again later: {e.GetType().Name}.");
                }
            }

            return _due.IsEmpty;
        }
    }

    private void Write(string name, string? text)
    {
        if (text is null)
        {
            _folder.Delete(name);
        }
        else
        {
            _folder.WriteText(name, text);
        }
    }
}
