using App.Account.Announcements;
using App.Account.Prompts;
using App.Announcements.Scripts;
using App.AnnouncementWebview.Scripts;
using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Path.Scenes;

/// <summary>
/// Shows the announcements over the path, once a run, and otherwise a question to the parents when one is due. They come
/// when the loading screen has gone: behind it they would speak to nobody.
/// </summary>
public sealed class PathNews : Component
{
    private const int MostAnnouncements = 10;

    /// <summary>The child waits behind the loading screen meanwhile. Late ones come with its next visit to the path.</summary>
    private const int PatienceMs = 3000;

    /// <summary>Small children tap twice, and the second tap must not open what lies behind.</summary>
    private const int SecondTapMs = 600;

    private AnnouncementModel? _model;
    private AnnouncementAnalytics? _analytics;
    private AssetHandle<NodeTemplate> _template;

    /// <summary>The path is the child's again.</summary>
    public event Action? Over;

    /// <summary>Null once they were shown.</summary>
    public required AnnouncementService? Announcements { get; init; }

    /// <summary>Finds out whether there is something to show.</summary>
    public async Task<bool> Check() => await HasAnnouncements() || ParentPrompts.AreDue;

    public Task Show() => _model is null ? ParentPrompts.Show(onComplete: () => Over?.Invoke()) : ShowAnnouncements();

    protected override void OnDestroy() => _template.Release();

    private async Task<bool> HasAnnouncements()
    {
        if (Announcements is null ||
            (!Announcements.IsInitalized && !await Loop.WithTimeout(Announcements.Initialize(MostAnnouncements, 0), PatienceMs, Token)))
        {
            return false;
        }

        if (!Announcements.HasAnnouncementsToShow)
        {
            ReleaseService();
            return false;
        }

        (_model, _analytics) = (Announcements.Model, Announcements.Analytics);
        return true;
    }

    private async Task ShowAnnouncements()
    {
        AnnouncementViewController? carousel = null;
        var isOpen = false;
        try
        {
            _template = Assets.Load<NodeTemplate>(AnnouncementTemplate.Address);
            if (await _template is { } template && _model is { } model)
            {
                carousel = template.Instantiate<AnnouncementViewController>();
                carousel.Node.Need<AnnouncementWebviewAction>().Init(carousel);
                Listen(carousel);
                await carousel.Initialize(model.GetAnnouncementsWithRemainingViews());
                isOpen = true;
            }
        }
        finally
        {
            if (!isOpen)
            {
                Close(carousel);
            }
        }
    }

    private static void ReleaseService()
    {
        try
        {
            GlobalContext.Context.ReleaseBinding<AnnouncementService>();
        }
        catch (BindingException e)
        {
            DebugHelpers.Warning(e.Message); // It is gone already.
        }
    }

    private static string IdOf(AnnouncementViewActionArgs e) => e.CurrentAnnouncement?.AnnouncementData.Id ?? "";

    private void Listen(AnnouncementViewController carousel)
    {
        carousel.OnInitializationComplete += (_, e) =>
        {
            if (e.HasError)
            {
                DebugHelpers.Error(e.Error);
                Close(carousel);
            }
            else
            {
                CountView(e);
            }
        };
        carousel.OnAnnouncementChange += (_, e) => CountView(e);
        carousel.OnAnnouncementSelect += (_, e) =>
        {
            ReleaseService();
            _analytics?.LogAnnouncementInteracted(IdOf(e));
        };
        carousel.OnAnnouncementClose += (_, _) => Close(carousel);
    }

    private void CountView(AnnouncementViewActionArgs e)
    {
        _model?.MarkAnnouncementAsSeen(IdOf(e));
        _analytics?.LogAnnouncementViewed(IdOf(e));
    }

    private void Close(AnnouncementViewController? carousel)
    {
        ReleaseService();
        Loop.Forget(GoOn(carousel, Token));
    }

    private async Task GoOn(AnnouncementViewController? carousel, CancellationToken ct)
    {
        if (carousel is { IsAlive: true })
        {
            await carousel.Leave(ct);
            await Loop.Delay(SecondTapMs, ct);
        }

        Over?.Invoke();
    }
}
