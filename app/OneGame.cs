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
    private const int Patience = 10;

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
                mark = new FileStream(Path.Combine(options.DataFolder, MarkName), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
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
                    case Handover.NoAnswer:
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

        return OtherGame.Hangs;
    }
}
