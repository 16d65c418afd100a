using App.Account;
using App.Account.Logging;
using Kivo.Api;
using Zerin.Engine;

namespace App.CoreServices.Logging;

/// <summary>Reports errors to the makers of the game, one request a record. Whether one arrives is nobody's concern here.</summary>
public class LogService(
    IApi api,
    AccountModel account,
    LogService.LogLevel minApiLogLevel = LogService.LogLevel.Error,
    LogService.LogLevel minEngineLogLevel = LogService.LogLevel.Info)
{
    private static readonly string[] FramesOfNoInterest =
        ["App.CoreServices.Logging", "System.Runtime", "System.Threading", "System.Environment", "Zerin.Engine.Loop"];

    private readonly IApi _api = api ?? throw new ArgumentNullException(nameof(api));
    private readonly LogLevels _apiLevels = new(minApiLogLevel);
    private readonly LogLevels _engineLevels = new(minEngineLogLevel);

    // Kept between records, so that errors after a sign-out still say whom they befell.
    private string? _userToProductUuid;
    private string? _profileUuid;

    public enum LogLevel
    {
        Verbose = 0,
        Info = 1,
        Warning = 2,
        Error = 3,
        Assertion = 4,
        Exception = 5,
    }

    public void Verbose(string message, string? tag = null, int code = 0) => Write(LogLevel.Verbose, message, tag, code);

    public void Info(string message, string? tag = null, int code = 0) => Write(LogLevel.Info, message, tag, code);

    public void Warning(string message, string? tag = null, int code = 0) => Write(LogLevel.Warning, message, tag, code);

    public void Error(string message, string? tag = null, int code = 0) => Write(LogLevel.Error, message, tag, code);

    public void Assertion(string message, string? tag = null, int code = 0) => Write(LogLevel.Assertion, message, tag, code);

    public void Exception(Exception exception, string? tag = null, int code = 0)
    {
        ArgumentNullException.ThrowIfNull(exception);
        Write(LogLevel.Exception, $"{exception.GetType().Name}: {exception.Message}", tag, code, exception.StackTrace ?? "");
    }

    /// <summary>What is less important than the level isn't sent; with a tag, of records with that tag only.</summary>
    public void SetMinApiLogLevel(LogLevel level, string? tag = null) => _apiLevels.Set(level, tag);

    public LogLevel GetMinApiLogLevel(string? tag = null) => _apiLevels.Get(tag);

    public void ResetMinApiLogLevel(string? tag = null) => _apiLevels.Reset(tag);

    public void SetMinEngineLogLevel(LogLevel level, string? tag = null) => _engineLevels.Set(level, tag);

    public LogLevel GetMinEngineLogLevel(string? tag = null) => _engineLevels.Get(tag);

    public void ResetMinEngineLogLevel(string? tag = null) => _engineLevels.Reset(tag);

    // Without a stack it is that of the caller, which takes a while to find out: not for records that nobody gets.
    private void Write(LogLevel level, string message, string? tag, int code, string? stack = null)
    {
        ArgumentNullException.ThrowIfNull(message);
        if (level < GetMinApiLogLevel(tag))
        {
            return;
        }

        RefreshIds();
        Loop.Forget(Send(new LogRequest
        {
            LogLevel = WordFor(level),
            Code = code,
            Message = message,
            Tag = tag ?? "",
            StackTrace = LinesOf(stack ?? Environment.StackTrace),
            AppVersion = Application.Version,
            Platform = NameOf(Platform.Current.Kind),
            Device = Application.DeviceModel,
            OsVersion = Application.OperatingSystem,
            UserToProductUuid = _userToProductUuid ?? "",
            ProfileUuid = _profileUuid ?? "",
        }));
    }

    private async Task Send(LogRequest record)
    {
        try
        {
            await _api.RequestJson<LogResponse>("error_log", record);
        }
        catch (ApiException)
        {
            // The log service did not want it.
        }
    }

    private void RefreshIds()
    {
        _userToProductUuid = account.UserToProductUuid ?? _userToProductUuid;
        _profileUuid = account.ProfileModel.ActiveProfile?.ProfileUuid ?? _profileUuid;
    }

    private static string[] LinesOf(string stack) =>
    [
        .. stack.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(static line => line.StartsWith("at ", StringComparison.Ordinal) ? line[3..] : line)
            .Where(static line => !FramesOfNoInterest.Any(frame => line.StartsWith(frame, StringComparison.Ordinal))),
    ];

    private static string WordFor(LogLevel level) => level switch
    {
        LogLevel.Verbose or LogLevel.Info => "INFO",
        LogLevel.Warning => "WARNING",
        _ => "ERROR",
    };

    private static string NameOf(PlatformKind platform) => platform switch
    {
        PlatformKind.Windows => "WindowsPlayer",
        PlatformKind.MacOS => "OSXPlayer",
        PlatformKind.IOS => "IPhonePlayer",
        PlatformKind.Android => "Android",
        _ => "LinuxPlayer",
    };
}
