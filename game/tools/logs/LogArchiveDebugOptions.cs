using System.ComponentModel;
using App.Account;
using App.DebugMenu.LogArchive;
using Zerin.Engine;
using Zerin.State;

namespace App.DebugMenu;

/// <summary>Where the log of this run is, and that of the one before; both can be sent to the team.</summary>
[DisplayName("Log")]
public sealed class LogArchiveDebugOptions
{
    private readonly LogArchiver _archiver;

    public LogArchiveDebugOptions(LogArchiver archiver)
    {
        _archiver = archiver;
        archiver.Messenger.ResponseReceived += answer => ResponseMessage = answer;
    }

    [Category("Files")]
    [DisplayName("Folder")]
    public string Folder => Folders.Current.Cache.Path ?? "in memory";

    [DisplayName("This run")]
    public string Current => LogArchiver.CurrentLog;

    [DisplayName("The run before")]
    public string Backup => LogArchiver.BackupLog;

    [DisplayName("Latest error")]
    public string LatestError => _archiver.LatestError;

    [Category("Send to the team")]
    [DisplayName("Channel or @name")]
    public string Target { get; set; } = "@testers";

    [DisplayName("Send this run's log")]
    public Task SendCurrentLog() => Send(() => _archiver.SendCurrentLog(Target, GetUserAndDeviceInfo()), "Something went wrong, please make sure you have a target");

    [DisplayName("Send the log of the run before")]
    public Task SendBackupLog() => Send(() => _archiver.SendBackupLog(Target, GetUserAndDeviceInfo()), "Something went wrong, please make sure you have a target");

    [DisplayName("Message")]
    public string TextMessage { get; set; } = "";

    [DisplayName("Send the message")]
    public Task SendMessage() =>
        Send(() => _archiver.Messenger.SendMessage(TextMessage, Target), "Something went wrong, please make sure you have both text message and target");

    [DisplayName("Arrived")]
    public string ResponseMessage { get; private set; } = "";

    /// <summary>Whose log it is. Names of children are not in it.</summary>
    private static string GetUserAndDeviceInfo()
    {
        var family = GlobalContext.Context.Find<AccountModel>();
        var player = family is null ? "No user info\n" : $"AccountUuid: {family.AccountUuid}\nActiveProfileUuid: {family.ProfileModel.ActiveProfileUuid}\n";
        return $"{player}Device ID: {Application.DeviceId}\nPlatform: {Environment.OSVersion.VersionString}\n";
    }

    private async Task Send(Func<Task> send, string failure)
    {
        ResponseMessage = "";
        try
        {
            await send();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e);
            ResponseMessage = failure;
        }
    }
}
