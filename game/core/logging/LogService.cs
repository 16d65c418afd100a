namespace App.CoreServices.Logging;

/// <summary>Reports errors to the makers of the game.</summary>
public class LogService
{
    public enum LogLevel
    {
        Verbose = 0,
        Info = 1,
        Warning = 2,
        Error = 3,
        Assertion = 4,
        Exception = 5,
    }

    public void Verbose(string message, string? tag = null, int code = 0) => throw new NotImplementedException();

    public void Info(string message, string? tag = null, int code = 0) => throw new NotImplementedException();

    public void Warning(string message, string? tag = null, int code = 0) => throw new NotImplementedException();

    public void Error(string message, string? tag = null, int code = 0) => throw new NotImplementedException();

    public void Assertion(string message, string? tag = null, int code = 0) => throw new NotImplementedException();

    public void Exception(Exception exception, string? tag = null, int code = 0) => throw new NotImplementedException();
}
