using Zerin.LogServices.Interfaces.V1.Enum;

namespace Zerin.LogServices.Interfaces.V1.Interfaces;

public interface ILogService
{
    /// <summary>What is written; the rest is dropped.</summary>
    LogSeverity LogSeverity { get; set; }

    void Info(object message);

    void Info(object message, Exception exception);

    void InfoFormat(IFormatProvider? provider, string format, params object?[] args);

    void InfoFormat(string format, params object?[] args);

    void Warn(object message);

    void Warn(object message, Exception exception);

    void WarnFormat(IFormatProvider? provider, string format, params object?[] args);

    void WarnFormat(string format, params object?[] args);

    void Fatal(object message);

    void Fatal(object message, Exception exception);

    void FatalFormat(string format, params object?[] args);

    void FatalFormat(IFormatProvider? provider, string format, params object?[] args);

    bool ShouldLogSeverity(LogSeverity severity);
}
