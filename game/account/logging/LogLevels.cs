using static App.CoreServices.Logging.LogService;

namespace App.Account.Logging;

/// <summary>The least important level that is written, in general and for single tags.</summary>
internal sealed class LogLevels(LogLevel original)
{
    private readonly Dictionary<string, LogLevel> _byTag = [];
    private LogLevel? _general;

    public LogLevel Get(string? tag) => tag is not null && _byTag.TryGetValue(tag, out var level) ? level : _general ?? original;

    public void Set(LogLevel level, string? tag)
    {
        if (tag is null)
        {
            _general = level;
        }
        else
        {
            _byTag[tag] = level;
        }
    }

    public void Reset(string? tag)
    {
        if (tag is null)
        {
            _general = null;
        }
        else
        {
            _byTag.Remove(tag);
        }
    }
}
