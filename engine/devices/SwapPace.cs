using System.Diagnostics;

namespace Zerin.Engine;

/// <summary>
/// Finds out whether showing a picture waits for the display. Then the loop needs no rest of its own, which would only
/// make it miss the next chance. But not every driver keeps its word, and a loop that neither waits nor rests would run
/// unevenly.
/// </summary>
internal sealed class SwapPace
{
    private const int EnoughToTell = 8;

    // Frames of a display that waits differ by less than that from its own time.
    private const double ClearlyTooShort = 0.8;

    private bool _mayWait;
    private bool _hasSwapped;
    private int _shortFrames;
    private long _last;

    public void Restart(bool isSynchronised) => (_mayWait, _shortFrames, _last) = (isSynchronised, 0, 0);

    public void HasSwapped(float refreshRate)
    {
        var now = Stopwatch.GetTimestamp();
        if (_mayWait && _last != 0)
        {
            var frame = Stopwatch.GetElapsedTime(_last, now).TotalSeconds * (refreshRate > 0 ? refreshRate : 60);
            _shortFrames = frame < ClearlyTooShort ? _shortFrames + 1 : 0;
            _mayWait = _shortFrames < EnoughToTell;
        }

        (_last, _hasSwapped) = (now, true);
    }

    /// <summary>Whether the frame that ends now has already waited for the display.</summary>
    public bool DisplayWaits()
    {
        var waits = _hasSwapped && _mayWait;
        _last = waits ? _last : 0;
        _hasSwapped = false;
        return waits;
    }
}
