using System.Globalization;
using App.Account;
using App.Activities.Frame;
using App.Activities.Objects;
using App.Audio;
using App.ErrorHandler.Scripts;
using App.ErrorHandler.Scripts.Interface;
using App.Loading;
using App.Services.Content;
using App.TicketTown.Menu.Scripts.Core;
using App.UI.Audio;
using App.UI.Buttons;
using App.UI.Kit;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.TicketTown.Menu.Scripts;

/// <summary>The inside of a house: games of the lessons that belong there, to be played for tickets.</summary>
public sealed class TicketTownMenu : Component
{
    private const int Rows = 5;
    private const float RestSeconds = 10;

    private readonly TicketTownDataModel _model = new();
    private readonly TicketTownApi _apiFunctions = new();
    private readonly GameObjectPoolService _pooler = new();
    private readonly LoadedAssets _assets = new();
    private readonly FlowGuard _departure = new();
    private readonly List<CategoryButtonView> _categoryButtons = [];
    private int _activitiesDoneLoading;
    private int _currentPageActivities;
    private int _turn;
    private bool _isFilled;

    public required IApi Api { get; init; }

    public required AccountModel Account { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required IErrorHandlerService ErrorHandler { get; init; }

    public required AnalyticService AnalyticService { get; init; }

    /// <summary>Of this visit alone; they go with it.</summary>
    public required KindIcons Kinds { get; init; }

    public required string Bgm { get; init; }

    /// <summary>The part of the screen that banners, shelf and arrows share.</summary>
    public required UiNode GridCanvas { get; init; }

    public required NodeTemplate ContentPrefab { get; init; }

    /// <summary>Fills the last row.</summary>
    public required NodeTemplate EmptyContentPrefab { get; init; }

    public required NodeTemplate CategoryPrefab { get; init; }

    public required TicketCounter TicketCounter { get; init; }

    public required NamePill HouseName { get; init; }

    public required Grid GridLayoutGroup { get; init; }

    public required ScrollView Scroll { get; init; }

    public required PageArrows Arrows { get; init; }

    public required UiNode CategoryLayoutGroup { get; init; }

    public required BannerCarousel BannerCarousel { get; init; }

    public required UiNode BannerPanel { get; init; }

    public required RoundButton BackNavigationButton { get; init; }

    public required PopupController Popup { get; init; }

    public required HouseHost Host { get; init; }

    /// <summary>As many as fit into five rows at this moment.</summary>
    private int TotalItemsToDisplay => GuiUtilities.GetColumnsInGridLayout(GridLayoutGroup) * Rows;

    private string Child => Account.ProfileModel.ActiveProfileUuid ?? "";

    protected override void OnStart()
    {
        Arrows.SkipBack.Clicked += OnSkipBack;
        Arrows.Back.Clicked += OnBack;
        Arrows.Forward.Clicked += OnForward;
        Arrows.SkipForward.Clicked += OnSkipForward;
        BackNavigationButton.Clicked += OnBackNavigation;
        _model.OnTicketUpdate += UpdateTickets;
        _model.OnActivitiesUpdate += UpdateContentGrid;
        _model.OnCategoryUpdate += UpdateCategories;
        _model.OnBannerUpdate += UpdateBanners;
        BannerCarousel.CategoryBannerHandler += OnCategoryClicked;
        DespawnGridContents();
        Loop.Forget(PlayMusic(Token));
        Loop.Forget(Open(Token));
    }

    protected override void OnDestroy()
    {
        LoadingScreen.HideIndicator();
        _assets.Release();
        Kinds.Release();
    }

    /// <summary>Whatever fails, the house can be seen and left.</summary>
    private async Task Open(CancellationToken ct)
    {
        try
        {
            await DoInitialApiCalls(GetDataFromNavigator(), ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The house stays empty; the child can go back.");
            TellOfTrouble();
        }

        await Loop.NextFrame(ct);
        await LoadingScreen.HideFull().WaitAsync(ct);
        Invite();
        Node.Add(new Reminder { Seconds = RestSeconds, Say = Invite, IsBusy = static () => UI.Kit.Popup.IsAnyOpen });
    }

    /// <summary>The friend says it, and one of the pictures wants to be taken.</summary>
    private void Invite()
    {
        Loop.Forget(Host.Greet(isEmpty: _isFilled && _model.Pagination.Total == 0, Token));
        var games = GridLayoutGroup.Node.Children.Where(static cell => cell.Active && cell.Get<GridContentView>() is not null).ToArray();
        if (games.Length > 0)
        {
            games[Dice.Int(0, games.Length)].Punch(new(0.1f), 0.8f, vibrato: 3);
        }
    }

    private async Task PlayMusic(CancellationToken ct)
    {
        if (await _assets.Load<AudioClip>(Bgm, ct) is { } music)
        {
            AudioPlayer.PlayBGM(music, loop: true);
        }
    }

    private TicketTownArgs GetDataFromNavigator() => Navigator.TopItem.Args is TicketTownArgs args ? args : new("library", null);

    private async Task DoInitialApiCalls(TicketTownArgs args, CancellationToken ct)
    {
        await CountTickets(ct); // They are the child's, whatever becomes of the house.
        _model.SetArea(await _apiFunctions.GetActivityArea(Api, args.Area).WaitAsync(ct));
        HouseName.Words = _model.DisplayName;
        await ShowPage(0, args.Category ?? _model.Category, ct);
        _isFilled = true;
    }

    /// <summary>The price of what was just played is off already, if the service says so.</summary>
    private async Task CountTickets(CancellationToken ct)
    {
        try
        {
            await Account.ProfileModel.GetProfileInfoFromApi(Account.ProfileUuids, isAsked: false).WaitAsync(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"The house shows the tickets that were known before: {e.Message}");
        }

        _model.SetTicketData(Account.ProfileModel.ActiveProfile?.TicketsCount ?? 0);
    }

    private void TellOfTrouble() => ErrorHandler.Tell(ErrorActionOptions.ActivityEnded);

    private void UpdateTickets(int tickets) => TicketCounter.Amount = tickets;

    private void UpdateCategories(IReadOnlyList<LpActivityArea.ActivityAreaCategory> categories)
    {
        _categoryButtons.Clear();
        DespawnAll(CategoryLayoutGroup);
        CategoryLayoutGroup.Active = categories.Count > 0;
        foreach (var category in categories)
        {
            var button = Spawn(CategoryPrefab, CategoryLayoutGroup, _categoryButtons.Count).Need<CategoryButtonView>();
            button.Reset();
            _categoryButtons.Add(button);
            button.Category = category.Label;
            button.UpdateThumbnail(category.Image);
            button.CategoryButtonClicked += OnCategoryClicked;
        }
    }

    private void UpdateBanners(IReadOnlyList<LpActivityArea.ActivityAreaCategory> banners)
    {
        BannerCarousel.ClearAllBanners();
        foreach (var banner in banners)
        {
            BannerCarousel.AddBanner(new Banner(banner.Label, banner.Action, banner.Image, banner.Label, Cid: 0));
        }

        BannerPanel.Active = BannerCarousel.BannerCount > 0;
        if (BannerPanel.Active)
        {
            Loop.Forget(BannerCarousel.FinalizeBanners());
        }
    }

    private void UpdateContentGrid(IReadOnlyList<LpActivity.ActivityObj> activities, IReadOnlyDictionary<int, int> activityIdToStarsEarned)
    {
        DespawnGridContents();
        (_activitiesDoneLoading, _currentPageActivities) = (0, activities.Count);
        foreach (var (index, activity) in activities.Index())
        {
            var cell = Spawn(ContentPrefab, GridLayoutGroup.Node, index).Need<GridContentView>();
            cell.Reset();
            cell.TicketText.Words = Math.Max(0, activity.CostToPlay).ToString(CultureInfo.InvariantCulture);
            cell.ShowTickets(activity.CostToPlay >= 1);
            if (activityIdToStarsEarned.TryGetValue(activity.ActivityId, out var stars))
            {
                cell.ShowStarsEarned(stars);
            }

            cell.UpdateActivity(activity.ThumbnailUrl, activity.ActivityId, activity.ActivityType, activity.CostToPlay, activity.Version);
            Loop.Forget(cell.Kind.Show(activity.ActivityType, Kinds));
            cell.OnButtonClick += OnActivityClick;
            cell.OnFinishedLoading += OnActivityThumbnailFinishedLoading;
        }

        // An empty house still has a shelf.
        var columns = GuiUtilities.GetColumnsInGridLayout(GridLayoutGroup);
        var last = activities.Count % columns;
        for (var i = activities.Count == 0 || last > 0 ? last : columns; i < columns; i++)
        {
            Spawn(EmptyContentPrefab, GridLayoutGroup.Node, activities.Count + i);
        }

        UpdateGridLayoutGroupMinSize();
        if (activities.Count == 0)
        {
            LoadingScreen.HideIndicator();
        }
    }

    private void OnActivityThumbnailFinishedLoading()
    {
        if (++_activitiesDoneLoading == _currentPageActivities)
        {
            LoadingScreen.HideIndicator();
        }
    }

    /// <summary>Keeps the arrows at the bottom where the shelf is short.</summary>
    private void UpdateGridLayoutGroupMinSize()
    {
        var column = Scroll.Content.Need<Column>();
        var others = new UiNode[] { BannerPanel, Arrows }.Where(static part => part.Active).Sum(part => part.BoxSize.Y + column.Spacing);
        var available = GridCanvas.BoxSize.Y - column.Padding.Top - column.Padding.Bottom - others;
        var columns = GuiUtilities.GetColumnsInGridLayout(GridLayoutGroup);
        var rows = GridLayoutGroup.Node.Children.Count(static cell => cell.Active) / columns;
        var needed = (GridLayoutGroup.CellSize.Y * rows) + (GridLayoutGroup.Spacing.Y * (rows - 1)) + GridLayoutGroup.Padding.Top;
        GridLayoutGroup.Padding = GridLayoutGroup.Padding with { Bottom = MathF.Max(0, MathF.Floor(available - needed)) };
    }

    private void CheckOffsetsAndDisableButtons(PaginationInfo page)
    {
        Arrows.MakeBackButtonsInteractive(page.Offset > 0);
        Arrows.MakeForwardButtonsInteractive(page.Offset + TotalItemsToDisplay < page.Total);
    }

    private void DespawnGridContents()
    {
        Arrows.Active = false;
        DespawnAll(GridLayoutGroup.Node);
    }

    private void DespawnAll(Node parent)
    {
        foreach (var child in parent.Children.Where(static child => child.Active).ToArray())
        {
            _pooler.Despawn(child);
        }
    }

    private Node Spawn(NodeTemplate prefab, Node parent, int index)
    {
        var node = _pooler.Spawn(prefab, default, parent: parent);
        node.LocalPosition = default; // The layout gives it its place.
        node.SiblingIndex = index;
        return node;
    }

    private void OnSkipBack() => Turn(0);

    private void OnBack() => Turn(_model.Pagination.Offset - TotalItemsToDisplay);

    private void OnForward() => Turn(_model.Pagination.Offset + TotalItemsToDisplay);

    private void OnSkipForward() => Turn((_model.Pagination.Total - 1) / TotalItemsToDisplay * TotalItemsToDisplay);

    private void Turn(int offset) => Loop.Forget(TryShowPage(Math.Max(0, offset), _model.Category, Token));

    private void OnCategoryClicked(string category, bool isActive)
    {
        foreach (var other in _categoryButtons.Where(button => button.Category != category))
        {
            other.SetButtonActive(false);
        }

        UiSounds.Play(UiSounds.Tab);
        Arrows.MakeBackButtonsInteractive(false);
        Arrows.MakeForwardButtonsInteractive(false);
        Loop.Forget(TryShowPage(0, isActive ? category : TicketTownDataModel.Everything, Token));
    }

    /// <summary>The buttons tell what lies on the shelf.</summary>
    private void MarkCategory() => _categoryButtons.ForEach(button => button.SetButtonActive(button.Category == _model.Category));

    /// <summary>When a page can't be had, the one before stays.</summary>
    private async Task TryShowPage(int offset, string category, CancellationToken ct)
    {
        LoadingScreen.ShowIndicator();
        try
        {
            await ShowPage(offset, category, ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The page could not be turned; the shelf stays as it is.");
            TellOfTrouble();
            LoadingScreen.HideIndicator();
            MarkCategory();
            CheckOffsetsAndDisableButtons(_model.Pagination);
        }
    }

    /// <summary>Only the page that was asked for last is shown.</summary>
    private async Task ShowPage(int offset, string category, CancellationToken ct)
    {
        var turn = ++_turn;
        var page = await _apiFunctions.EnumerateActivities(Api, _model.House, category, TotalItemsToDisplay, offset).WaitAsync(ct);
        var ids = page.Activities.Select(static activity => activity.ActivityId).ToArray();
        var stars = await _apiFunctions.GetStarsEarned(Api, Child, ids).WaitAsync(ct);
        if (turn != _turn)
        {
            return;
        }

        _model.SetCategory(category);
        MarkCategory();
        _model.SetActivities(page, stars, offset);
        Arrows.Active = _model.Pagination.Total > TotalItemsToDisplay;
        UpdateGridLayoutGroupMinSize();
        CheckOffsetsAndDisableButtons(_model.Pagination);
        Scroll.NormalisedPosition = new(0, 1);
    }

    private void OnActivityClick(int cid, string activityType, int ticketCost, int version)
    {
        if (_departure.IsBusy || ComingSoon.Answers(activityType))
        {
            return;
        }

        if (_model.Tickets < ticketCost)
        {
            Popup.ShowPopup();
            return;
        }

        Loop.Forget(_departure.Run(() => Launch(cid, activityType, ticketCost, version, Token)));
    }

    /// <summary>The price is taken when the activity begins.</summary>
    private async Task Launch(int cid, string activityType, int ticketCost, int version, CancellationToken ct)
    {
        LogLaunch(cid.ToString(CultureInfo.InvariantCulture), activityType, ticketCost);
        AudioPlayer.FadeOutBgm(1);
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
        Navigator.PushNamed(activityType, new ActivityNavigationObject
        {
            ActivityId = cid,
            ActivityType = activityType,
            EnvironmentFrom = PsActivityTicketing.LearningEnvironment.FreePlay,
            CostToPlay = ticketCost,
            TicketTownAreaName = _model.House,
            TicketTownCategoryName = _model.Category,
            LessonId = "0",
            ActivityVersion = version,
        });
    }

    private void LogLaunch(string cid, string activityType, int ticketCost)
    {
        var page = ((_model.Pagination.Offset / TotalItemsToDisplay) + 1).ToString(CultureInfo.InvariantCulture);
        if (ticketCost < 1)
        {
            AnalyticService.LogTicketTownActivityLaunch(cid, activityType, _model.House, _model.Category, page);
            return;
        }

        var transaction = Dice.NewGuid().ToString();
        AnalyticService.LogCurrencySink(transaction, "ticket", ticketCost, _model.Tickets - ticketCost, $"ticket_town_menu-{_model.House}", cid);
        AnalyticService.LogTicketTownActivityLaunch(cid, activityType, _model.House, _model.Category, page, transaction);
    }

    private void OnBackNavigation() => Loop.Forget(_departure.Run(async () =>
    {
        AudioPlayer.FadeOutBgm(0.3f);
        await LoadingScreen.ShowFull(LoadingScreenType.CLOUDS).WaitAsync(Token);
        Navigator.Pop();
    }));
}
