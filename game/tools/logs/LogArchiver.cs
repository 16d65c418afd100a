using App.Tools.Logs;
using App.Utilities;
using Zerin.Engine;

namespace App.DebugMenu.LogArchive;

/// <summary>
/// Keeps the log of this run and that of the one before as files, for testers who have to show what happened. The log itself
/// leaves out tokens already.
/// </summary>
public sealed class LogArchiver : Component
{
    public const string CurrentLog = "log.txt";
    public const string BackupLog = "backup.txt";

    private const int MostWaiting = 10_000;
    private const long Largest = 2 * 1024 * 1024; // Less than is kept free on a full disk for what children win.
    private const float SecondsAfterFailure = 10;

    private readonly Queue<LogEntry> _queue = [];
    private double _pausedUntil;
    private long _written;

    /// <summary>That of the program. It begins with the first use, and outlives all scenes and restarts of the game.</summary>
    public static LogArchiver Current => Game.Current.Single<Holder>().Archiver;

    public TeamMessenger Messenger { get; } = new();

    public string LatestError { get; private set; } = "";

    private static Folder Cache => Folders.Current.Cache;

    public Task SendCurrentLog(string target, string userInfo) => Send(CurrentLog, target, userInfo);

    public Task SendBackupLog(string target, string userInfo) => Send(BackupLog, target, userInfo);

    protected override void OnCreate()
    {
        if (AppInfo.IsProdBuild())
        {
            Node.Destroy();
            return;
        }

        // A run that can't keep the last log still keeps its own.
        Try(static () =>
        {
            if (Cache.Exists(CurrentLog))
            {
                Cache.Delete(BackupLog);
                Cache.Move(CurrentLog, BackupLog);
            }
        });
        Log.Logged += Keep;
    }

    protected override void OnFixedUpdate()
    {
        if (_queue.Count > 0 && Time.Now >= _pausedUntil)
        {
            Try(WriteToDisk);
        }
    }

    protected override void OnDestroy()
    {
        Log.Logged -= Keep;
        Try(WriteToDisk);
    }

    private async Task Send(string file, string target, string userInfo)
    {
        Try(WriteToDisk);
        if (Cache.ReadText(file) is { Length: > 0 } text)
        {
            await Messenger.SendFile(text, target, userInfo);
        }
        else
        {
            Log.Error("Cannot send debug log, there's no log file");
        }
    }

    private void Keep(LogEntry entry)
    {
        LatestError = entry.Kind is LogKind.Error or LogKind.Exception ? entry.Text : LatestError;
        _queue.Enqueue(entry);
        if (_queue.Count > MostWaiting)
        {
            _queue.Dequeue();
        }
    }

    private void WriteToDisk()
    {
        if (_written < Largest && _queue.Count > 0)
        {
            var text = string.Concat(_queue.Select(static entry => $"{entry.Kind}: {entry.Text}\n{entry.Stack}\n"));
            Cache.AppendText(CurrentLog, (_written += text.Length) < Largest ? text : "log truncated\n");
        }

        _queue.Clear();
    }

    /// <summary>A full disk is told once in a while, not with each step: what is told has to be written, too.</summary>
    private void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _pausedUntil = Time.Now + SecondsAfterFailure;
            Log.Warning($"The log can't be kept for now: {e.Message}");
        }
    }

    private sealed class Holder
    {
        public Holder()
        {
            var node = new Node("Log archive", Archiver);
            node.SetParent(null);
            Scene.KeepAcrossLoads(node);
        }

        public LogArchiver Archiver { get; } = new();
    }
}
