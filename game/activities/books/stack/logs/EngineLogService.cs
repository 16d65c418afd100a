using Zerin.Engine;
using Zerin.LogServices.Interfaces.V1.Enum;
using Zerin.LogServices.Interfaces.V1.Interfaces;

namespace Zerin.LogServices.Engine.V1.Core;

/// <summary>Writes to the game's log what its severity lets through.</summary>
public sealed class EngineLogService : ILogService
{
    public LogSeverity LogSeverity { get; set; } = LogSeverity.Any;

    public void Info(object message) => Write(LogSeverity.Info, message);

    public void Info(object message, Exception exception) => Write(LogSeverity.Info, message, exception);

    public void InfoFormat(IFormatProvider? provider, string format, params object?[] args) => Write(LogSeverity.Info, format, args);

    public void InfoFormat(string format, params object?[] args) => InfoFormat(null, format, args);

    public void Warn(object message) => Write(LogSeverity.Warning, message);

    public void Warn(object message, Exception exception) => Write(LogSeverity.Warning, message, exception);

    public void WarnFormat(IFormatProvider? provider, string format, params object?[] args) => Write(LogSeverity.Warning, format, args);

    public void WarnFormat(string format, params object?[] args) => WarnFormat(null, format, args);

    public void Fatal(object message) => Write(LogSeverity.Fatal, message);

    public void Fatal(object message, Exception exception) => Write(LogSeverity.Fatal, message, exception);

    public void FatalFormat(string format, params object?[] args) => FatalFormat(null, format, args);

    public void FatalFormat(IFormatProvider? provider, string format, params object?[] args) => Write(LogSeverity.Fatal, format, args);

    public bool ShouldLogSeverity(LogSeverity severity) => (severity & LogSeverity) != 0;

    private void Write(LogSeverity severity, string format, object?[] args)
    {
        if (ShouldLogSeverity(severity))
        {
            Write(severity, string.Format(null, format, args));
        }
    }

    private void Write(LogSeverity severity, object message, Exception? exception = null)
    {
        if (!ShouldLogSeverity(severity))
        {
            return;
        }

        var text = $"{message}";
        switch (severity)
        {
            case LogSeverity.Info:
                Log.Info(text);
                break;
            case LogSeverity.Warning:
                Log.Warning(text);
                break;
            default:
                Log.Error(text);
                break;
        }

        if (exception is not null && severity == LogSeverity.Fatal)
        {
            Log.Exception(exception);
        }
        else if (exception is not null)
        {
            Write(severity, exception);
        }
    }
}
