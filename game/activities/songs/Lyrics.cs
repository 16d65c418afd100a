using App.UI.Media;
using Zerin.Engine;

namespace App.SongPlayer;

/// <summary>Shows the line that is being sung, and marks its words if the recording tells when they begin.</summary>
internal sealed class Lyrics
{
    private readonly List<(LpSong.Lyric Line, float[] Words)> _lines = [];
    private int _current = -1;

    public required LitText Shown { get; init; }

    public void Load(IEnumerable<LpSong.Lyric> lines, IReadOnlyList<SpokenWord> words)
    {
        var next = 0;
        foreach (var line in lines)
        {
            var count = SpokenWord.WordsOf(line.Line).Count();
            _lines.Add((line, [.. words.Skip(next).Take(count).Select(static word => word.Second)]));
            next += count;
        }
    }

    /// <summary>A line that is on screen stays until its own end, also where another one begins before.</summary>
    public void MoveTo(float seconds)
    {
        if (_current < 0 || !Covers(_current, seconds))
        {
            _current = _lines.FindIndex(line => line.Line.StartTime <= seconds && seconds < line.Line.EndTime);
            Shown.Show(_current < 0 ? "" : _lines[_current].Line.Line);
        }

        if (_current >= 0)
        {
            Shown.Light(_lines[_current].Words.Count(word => word <= seconds) - 1);
        }
    }

    private bool Covers(int line, float seconds) => _lines[line].Line.StartTime <= seconds && seconds < _lines[line].Line.EndTime;
}
