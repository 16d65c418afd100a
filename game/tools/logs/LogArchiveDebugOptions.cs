using System.ComponentModel;
using App.DebugMenu.LogArchive;
using Zerin.Engine;

namespace App.DebugMenu;

/// <summary>Where the log of this run is, and that of the one before.</summary>
[DisplayName("Log")]
public sealed class LogArchiveDebugOptions
{
    [Category("Log archive")]
    [DisplayName("Folder")]
    public string Folder => Folders.Current.Cache.Path ?? "in memory";

    [DisplayName("This run")]
    public string Current => LogArchiver.CurrentLog;

    [DisplayName("The run before")]
    public string Backup => LogArchiver.BackupLog;

    [DisplayName("Latest error")]
    public string LatestError => Game.Current.Single<Latest>().Text;

    private sealed class Latest
    {
        public Latest() => Log.Logged += entry => Text = entry.Kind is LogKind.Error or LogKind.Exception ? entry.Text : Text;

        public string Text { get; private set; } = "";
    }
}
