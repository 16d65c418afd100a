using App.Utilities;
using Zerin.Engine;

namespace App.Announcements.Scripts;

/// <summary>One banner: a picture, perhaps a voice, and perhaps a way to somewhere.</summary>
public sealed class AnnouncementData(CoAnnouncement.AnnouncementObj announcement, string cdnUrl)
{
    public CoAnnouncement.AnnouncementObj Announcement { get; } = announcement;

    public string CdnUrl { get; } = cdnUrl;

    public string Id => Announcement.Id;

    public int MaxTimesSeen => Announcement.MaxTimesSeen;

    public CoAnnouncement.SeenBy SeenBy => Announcement.SeenBy;

    public CoAnnouncement.Route? Route => Announcement.Route;

    public bool HasRoute => !string.IsNullOrEmpty(Route?.Name);

    /// <summary>Else it is a page of the game.</summary>
    public bool RouteIsUrl => Route?.Name.StartsWith("http", StringComparison.Ordinal) == true;

    public string BackgroundUrl => AddressOf(Announcement.Background);

    public bool HasBackground => BackgroundUrl.Length > 0;

    public string AudioUrl => AddressOf(Announcement.Audio);

    public bool HasAudio => AudioUrl.Length > 0;

    /// <summary>Null until it was retrieved.</summary>
    public Texture? Background { get; private set; }

    /// <summary>Null until it was retrieved.</summary>
    public AudioClip? Audio { get; private set; }

    public async Task<bool> RetrieveBackground() =>
        (Background ??= await DownloadUtilities.DownloadTexture2d(BackgroundUrl, retry: true)) is not null;

    public async Task<bool> RetrieveAudio() =>
        (Audio ??= await DownloadUtilities.DownloadAudioClip(AudioUrl, AudioUtilities.GetAudioTypeFromPath(AudioUrl))) is not null;

    /// <summary>Lets go of what was retrieved.</summary>
    public void Release()
    {
        Background?.Dispose();
        Audio?.Dispose();
        (Background, Audio) = (null, null);
    }

    private string AddressOf(string path) => path.Length == 0 ? "" : CdnUrl + path;
}
