using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using Kivo.Server;
using Zerin.Engine;

namespace Kivo.Desktop;

/// <summary>
/// Keeps a family from playing two games on the same data: a second start brings the running game to the front and ends.
/// That is also how a link of the login page in the browser comes in. The system lets go of the mark when a game is gone,
/// however it ended, so none that crashed stands in the way.
/// </summary>
internal static class OneGame
{
    private const string MarkName = "playing";

    /// <summary>Who has the mark, as soon as its window has gone. Nobody can close such a game any more.</summary>
    private const string ClosedName = "closed";

    private const int Patience = 10;
    private static readonly TimeSpan MostWait = TimeSpan.FromSeconds(5);

    // How Windows, Linux and macOS say that another program holds the file.
    private static readonly int[] Taken = [unchecked((int)0x80070020), 11, 35];

    /// <summary>
    /// Gives the mark, which the game holds until it ends, unless another one has it. A screen that a developer
    /// opens by name also plays beside another game, without the mark; and there is none in a folder that can't be written,
    /// of which the game itself has to tell.
    /// </summary>
    public static OtherGame LookFor(LaunchOptions options, out IDisposable? mark)
    {
        mark = null;
        // It may just be opening or closing, and then doesn't listen.
        for (var tries = 0; tries < Patience; tries++)
        {
            try
            {
                Directory.CreateDirectory(options.DataFolder);
                FromDisc.AllowWriting(options.DataFolder);
                FromDisc.AllowWriting(Path.Combine(options.DataFolder, "game"));
                mark = new FileStream(Path.Combine(options.DataFolder, MarkName), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
                File.Delete(Path.Combine(options.DataFolder, ClosedName));
                return OtherGame.None;
            }
            catch (IOException e) when (Taken.Contains(e.HResult))
            {
                if (options.Scene is not null)
                {
                    return OtherGame.None;
                }

                switch (DeepLinks.HandToRunningGame(options.GameId, options.Link))
                {
                    case Handover.Taken:
                        return OtherGame.TakesOver;
                    case Handover.NoAnswer when !EndClosed(options):
                        return OtherGame.Hangs;
                    default:
                        break;
                }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return OtherGame.None;
            }
        }

        return EndClosed(options) ? LookFor(options, out mark) : OtherGame.Hangs;
    }

    /// <summary>The window has gone; what is left to do takes a moment, unless a device hangs.</summary>
    public static void SayClosed(LaunchOptions options, IDisposable? mark)
    {
        try
        {
            if (mark is not null)
            {
                File.WriteAllText(Path.Combine(options.DataFolder, ClosedName), $"{Environment.ProcessId}");
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The next start won't know that this game is closed: {e.Message}");
        }
    }

    /// <summary>False where the other game still has its window.</summary>
    private static bool EndClosed(LaunchOptions options)
    {
        try
        {
            var closed = File.ReadAllText(Path.Combine(options.DataFolder, ClosedName));
            using var game = Process.GetProcessById(int.Parse(closed, CultureInfo.InvariantCulture));
            game.Kill();
            return game.WaitForExit(MostWait);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            return false; // It hasn't said so, or not all of it.
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException or Win32Exception)
        {
            return false; // It is gone, or somebody else's.
        }
    }
}
