using Analytics.Scripts.Events.OptionsMenu;
using App.Core.Bootloader;
using Localization.Scripts;
using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>
/// Sizes of the window, the largest of them full screen. A new one has to be confirmed on it, or the one before comes
/// back: a window that shows too little could not be changed any more.
/// </summary>
public sealed class ResolutionPanelController : Component
{
    private const float MinimumScreenWidthPercentage = 0.25f;
    private const int MaxResolutionsCount = 8;
    private const string WidthSaveName = "resolutionWidth";
    private const string HeightSaveName = "resolutionHeight";
    private const string IsFullScreenSaveName = "isFullScreen";

    private readonly List<ResolutionButton> _resolutionButtons = [];
    private ResolutionButton? _pendingResolutionButton;
    private ResolutionButton? _currentResolutionButton;
    private ResolutionSettings _initial;
    private ResolutionSettings _current;
    private ResolutionSettings _fullScreen;
    private bool _hasInitialized;

    public required Func<ResolutionButton> ResolutionButtonBlueprint { get; init; }

    /// <summary>The entries come below it.</summary>
    public required UiNode ViewportContent { get; init; }

    public required Button ApplyButton { get; init; }
    public required ResolutionConfirmationPopup ConfirmationPopup { get; init; }

    /// <summary>Text of the entry for the full screen.</summary>
    public required LocalizedString LocalizedFullScreenString { get; init; }

    public bool HasChangedResolution => _hasInitialized && !ResolutionsEqual(_current, _initial);

    /// <summary>Gives the window the size that was chosen, or the whole screen. For the start of a desktop game.</summary>
    public static void EnsureCorrectResolution()
    {
        if (!StartOptions.Current.KeepsWindow)
        {
            Apply(GetStoredResolution() ?? FullScreen());
        }
    }

    /// <summary>False when there is nothing to choose from.</summary>
    public bool Initialize()
    {
        _fullScreen = FullScreen();
        _initial = _current = FindResolutionInForce();

        // A larger mode than the display's own is of no use: full screen never changes the mode, and a window would stand out.
        var sizes = ResolutionsToUse([.. Display.Modes.Where(mode => mode.Width <= _fullScreen.Width && mode.Height <= _fullScreen.Height)]);
        if (sizes.Count < 2)
        {
            return false;
        }

        CreateButton(_fullScreen, LocalizedFullScreenString.Value);
        foreach (var size in sizes.SkipLast(1))
        {
            CreateButton(new(FullScreen: false, size.Width, size.Height), $"{size.Width} x {size.Height}");
        }

        ApplyButton.Interactable = false;
        ApplyButton.Clicked += ApplyChanges;
        ConfirmationPopup.Initialize(ConfirmChanges, CancelChanges);
        _hasInitialized = true;
        return true;
    }

    /// <summary>At most eight, evenly chosen, the widest last.</summary>
    public static IReadOnlyList<DisplayMode> ResolutionsToUse(IReadOnlyList<DisplayMode> all)
    {
        if (all.Count < 2)
        {
            return all;
        }

        var unique = UniqueAcceptableResolutions(all);
        return unique.Count <= MaxResolutionsCount
            ? unique
            : [.. Enumerable.Range(0, MaxResolutionsCount - 1).Select(i => unique[(int)MathF.Round(unique.Count * (1f / MaxResolutionsCount) * i)]), unique[^1]];
    }

    /// <summary>From the narrowest to the widest, without those on which nothing could be read.</summary>
    public static IReadOnlyList<DisplayMode> UniqueAcceptableResolutions(IReadOnlyList<DisplayMode> all)
    {
        var minimumWidth = MinimumScreenWidthPercentage * all.Max(static mode => mode.Width);
        return [.. all
            .Where(mode => mode.Width >= minimumWidth)
            .DistinctBy(static mode => (mode.Width, mode.Height))
            .OrderBy(static mode => mode.Width).ThenBy(static mode => mode.Height)];
    }

    public void SetSelectedButton(ResolutionButton selected)
    {
        _pendingResolutionButton = selected;
        foreach (var button in _resolutionButtons.Where(button => button != _currentResolutionButton))
        {
            button.SetSelectionState(isSelected: button == selected, isSelectable: true);
        }

        ApplyButton.Interactable = selected != _currentResolutionButton;
    }

    public void ApplyChanges()
    {
        if (_pendingResolutionButton is { } pending)
        {
            // The popup takes a picture of what lies behind it, which a window of a new size doesn't show yet.
            ConfirmationPopup.OpenPopup();
            Apply(pending.Resolution);
        }
    }

    public void ConfirmChanges()
    {
        if (_pendingResolutionButton is { } pending)
        {
            _currentResolutionButton?.SetSelectionState(isSelected: false, isSelectable: true);
            pending.SetSelectionState(isSelected: true, isSelectable: false);
            (_currentResolutionButton, _current) = (pending, pending.Resolution);
            ApplyButton.Interactable = false;
            SaveResolution(_current);
        }
    }

    /// <summary>The entry stays chosen, so that it can be tried again.</summary>
    public void CancelChanges() => Apply(_current);

    /// <summary>What is in force now, or what was when the options were made.</summary>
    public ResolutionSettings GetResolutionSettings(bool isCurrentSettings) =>
        !_hasInitialized ? FullScreen() : isCurrentSettings ? _current : _initial;

    private static void Apply(ResolutionSettings resolution) =>
        Display.SetResolution(resolution.Width, resolution.Height, resolution.FullScreen);

    private static ResolutionSettings FullScreen() => new(FullScreen: true, Display.Current.Width, Display.Current.Height);

    private static ResolutionSettings FindResolutionInForce()
    {
        if (StartOptions.Current.KeepsWindow)
        {
            var (width, height) = Display.WindowSize;
            return new(Display.IsFullScreen, width, height);
        }

        return GetStoredResolution() is { FullScreen: false } stored ? stored : FullScreen();
    }

    private static bool ResolutionsEqual(ResolutionSettings one, ResolutionSettings other) =>
        one.Width == other.Width && one.Height == other.Height;

    private static void SaveResolution(ResolutionSettings resolution)
    {
        Preferences.SetInt(WidthSaveName, resolution.Width);
        Preferences.SetInt(HeightSaveName, resolution.Height);
        Preferences.SetInt(IsFullScreenSaveName, resolution.FullScreen ? 1 : 0);
    }

    /// <summary>Null when none was confirmed yet, or when the record can't be a size.</summary>
    private static ResolutionSettings? GetStoredResolution()
    {
        var (width, height) = (Preferences.GetInt(WidthSaveName), Preferences.GetInt(HeightSaveName));
        return width > 0 && height > 0 && Preferences.HasKey(IsFullScreenSaveName)
            ? new(Preferences.GetInt(IsFullScreenSaveName) > 0, width, height)
            : null;
    }

    private void CreateButton(ResolutionSettings resolution, string name)
    {
        var button = ResolutionButtonBlueprint();
        ViewportContent.Children.Add(button.Node);
        var isCurrent = resolution == _current;
        if (isCurrent)
        {
            _currentResolutionButton = button;
        }

        button.Initialize(name, isSelectable: !isCurrent, resolution, SetSelectedButton);
        _resolutionButtons.Add(button);
    }
}
