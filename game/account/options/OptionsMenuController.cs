using App.Account.Options;
using App.UI.Buttons;
using App.UI.Kit;
using App.Utilities;
using Kivo.Analytics;
using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>How the game sounds and runs on this computer. Reports what was changed each time it closes.</summary>
public sealed class OptionsMenuController : Component
{
    private readonly FlowGuard _closing = new();
    private TabController? _activeTabController;
    private IBackground? _background;

    public required AnalyticService AnalyticService { get; init; }

    public required IReadOnlyList<TabController> TabControllers { get; init; }
    public required Popup Background { get; init; }
    public required AudioPanelController AudioPanelController { get; init; }
    public required ImageQualityPanelController ImageQualityPanelController { get; init; }
    public required ResolutionPanelController ResolutionPanelController { get; init; }

    /// <summary>Takes the tab of the window's sizes away.</summary>
    public required Action HideResolutionTab { get; init; }

    public async Task Initialize()
    {
        Background.CloseButton?.Clicked += Close;
        await AudioPanelController.Initialize().WaitAsync(Token);
        ImageQualityPanelController.Initialize(ImageQualityPanelController.SavedSetting);
        if (Platform.Current.IsMobile || !ResolutionPanelController.Initialize())
        {
            HideResolutionTab();
        }

        foreach (var tab in TabControllers)
        {
            tab.Initialize(SetActiveTab);
            tab.SetTabActive(false);
        }

        SetActiveTab(TabControllers[0]);
    }

    public void Open()
    {
        Background.Active = true;
        BlockBackgroundInteractions();
    }

    public void Close() => Loop.Forget(_closing.Run(async () =>
    {
        UnblockBackgroundInteractions();
        if (CheckForChanges())
        {
            LogSettingsChanges();
        }

        await Background.Hide(Token);
    }));

    public void SetActiveTab(TabController tab)
    {
        _activeTabController?.SetTabActive(false);
        tab.SetTabActive(true);
        _activeTabController = tab;
    }

    /// <summary>Lets the scene behind it rest. It may rest already for a reason of its own, and goes on resting then.</summary>
    public void BlockBackgroundInteractions()
    {
        if (Scene.FindAll<IBackground>().FirstOrDefault() is { IsInputAllowed: true } background)
        {
            _background = background;
            background.BlockGameInput();
        }
    }

    public void UnblockBackgroundInteractions()
    {
        _background?.AllowGameInput();
        _background = null;
    }

    public bool CheckForChanges() =>
        AudioPanelController.HasChangedAudio || ImageQualityPanelController.HasChangedSetting || ResolutionPanelController.HasChangedResolution;

    public void LogSettingsChanges()
    {
        try
        {
            AnalyticService.LogOptionsMenuChanges(
                AudioPanelController.GetAudioSettings(isCurrentSettings: false),
                AudioPanelController.GetAudioSettings(isCurrentSettings: true),
                ImageQualityPanelController.InitialSetting,
                ImageQualityPanelController.CurrentSetting,
                ResolutionPanelController.GetResolutionSettings(isCurrentSettings: false),
                ResolutionPanelController.GetResolutionSettings(isCurrentSettings: true));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error($"The new options were not reported: {e.Message}");
        }
    }
}
