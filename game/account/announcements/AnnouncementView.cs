using App.UI.Kit;
using Zerin.Engine;

namespace App.Announcements.Scripts;

/// <summary>One page of the carousel: a banner with a button to close it. It owns what it fetches.</summary>
public sealed class AnnouncementView : Component
{
    private AnnouncementData? _announcement;

    /// <summary>The whole picture.</summary>
    public required Button ImageButton { get; init; }

    /// <summary>The one thing to tap for a child who can't read: follows the picture, or is done with it.</summary>
    public required RoundButton GoButton { get; init; }

    public required Button CloseButton { get; init; }

    public required Image Picture { get; init; }

    public AnnouncementData AnnouncementData =>
        _announcement ?? throw new InvalidOperationException($"The page '{Node}' has no announcement yet.");

    public void Initialize(AnnouncementData announcement)
    {
        _announcement = announcement;
        Node.Name = announcement.Id;
        ImageButton.Interactable = announcement.HasRoute;
        GoButton.Icon = announcement.HasRoute ? Icon.Next : Icon.Check;
        MarkInactive();
    }

    public void MarkActive() => CloseButton.Node.Active = true;

    public void MarkInactive() => CloseButton.Node.Active = false;

    /// <summary>True also when there is no picture to fetch.</summary>
    public async Task<bool> FetchBackground()
    {
        var isThere = !AnnouncementData.HasBackground || await Keep(AnnouncementData.RetrieveBackground());
        Picture.Texture = AnnouncementData.Background;
        return isThere;
    }

    /// <summary>True also when there is no voice to fetch.</summary>
    public async Task<bool> FetchAudio() => !AnnouncementData.HasAudio || await Keep(AnnouncementData.RetrieveAudio());

    protected override void OnDestroy()
    {
        Picture.Texture = null;
        _announcement?.Release();
    }

    /// <summary>What arrives after the page has gone is let go at once.</summary>
    private async Task<bool> Keep(Task<bool> retrieval)
    {
        var isThere = await retrieval;
        if (IsAlive)
        {
            return isThere;
        }

        AnnouncementData.Release();
        return false;
    }
}
