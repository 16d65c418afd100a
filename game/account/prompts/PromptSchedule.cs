using System.Globalization;
using Zerin.Engine;

namespace App.Account.Prompts;

/// <summary>
/// Decides when parents are asked something: after a few sessions, of which one a day counts, and again some time after
/// they put it off, until they have answered. Kept on this computer.
/// </summary>
public abstract class PromptSchedule(string name, string title, int sessionsBeforeFirstShow, TimeSpan snoozeTime)
{
    private static readonly TimeSpan DelayBetweenSessions = TimeSpan.FromDays(1);

    private readonly string _doneKey = $"{name}_done";
    private readonly string _sessionCountKey = $"{name}_session_count";
    private readonly string _lastSessionKey = $"{name}_last_session";
    private readonly string _lastSnoozeKey = $"{name}_last_snooze";

    public bool IsDone => Preferences.HasKey(_doneKey);

    public int SessionCount => Preferences.GetInt(_sessionCountKey);

    public DateTime LastSessionTime => GetTime(_lastSessionKey);

    public DateTime LastSnoozeTime => GetTime(_lastSnoozeKey);

    public bool IsSnoozed => Preferences.HasKey(_lastSnoozeKey);

    private static DateTime Now => Time.UtcNow.ToLocalTime();

    /// <summary>Told of every session that the server confirms.</summary>
    public void SetSession(string accountId, string userToProductId)
    {
        if (!IsDone && HasPassed(DelayBetweenSessions, LastSessionTime))
        {
            Preferences.SetInt(_sessionCountKey, SessionCount + 1);
            SetTime(_lastSessionKey);
        }
    }

    public virtual bool IsTimeToShow() =>
        !IsDone && (IsSnoozed ? HasPassed(snoozeTime, LastSnoozeTime) : SessionCount >= sessionsBeforeFirstShow);

    public void SetSnoozed()
    {
        Preferences.SetInt(_sessionCountKey, 0);
        SetTime(_lastSnoozeKey);
    }

    public void SetDone() => Preferences.SetInt(_doneKey, 1);

    public void Reset()
    {
        foreach (var key in (string[])[_doneKey, _sessionCountKey, _lastSessionKey, _lastSnoozeKey])
        {
            Preferences.Delete(key);
        }
    }

    /// <summary>For developers: writes down why parents are asked now, or are not.</summary>
    public void PrintState()
    {
        string[] lines =
        [
            $"{title} State",
            $"Done: {IsDone}",
            $"SessionCount: {SessionCount}",
            $"LastSessionTime: {LastSessionTime}",
            $"LastSnoozeTime : {LastSnoozeTime}",
            $"IsSnoozed: {IsSnoozed}",
            $"CurrentTime: {Now}",
            $"_sessionsBeforeFirstShow: {sessionsBeforeFirstShow}",
            $"_delayBetweenSessions: {DelayBetweenSessions.TotalSeconds}",
            $"_snoozeTime: {snoozeTime.TotalSeconds}",
        ];
        Array.ForEach(lines, static line => Log.Info(line));
    }

    private static bool HasPassed(TimeSpan time, DateTime since) => Now.ToUniversalTime() - since.ToUniversalTime() > time;

    private static void SetTime(string key) => Preferences.SetString(key, Now.ToBinary().ToString(CultureInfo.InvariantCulture));

    /// <summary>The earliest of all times when there is none that can be read.</summary>
    private static DateTime GetTime(string key)
    {
        try
        {
            return long.TryParse(Preferences.GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var stored)
                ? DateTime.FromBinary(stored)
                : DateTime.MinValue;
        }
        catch (ArgumentException)
        {
            return DateTime.MinValue;
        }
    }
}
