/*
 * Names what a film is doing; Unknown holds until the wrapper sets a status.
 */
namespace Zerin.VideoPlayer.Data;

public enum VideoPlayerStatus
{
    Unknown = 0,
    Loaded = 1,
    Playing = 2,
    Paused = 3,
    Stopped = 4,
}
