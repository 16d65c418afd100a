/*
 * Represents one entry in the list of window sizes. ResolutionPanelController initializes it with
 * a size and a callback, and a click only hands the entry itself to that callback. The panel then
 * decides what is selected and sets the look of the entries through SetSelectionState.
 */
using Analytics.Scripts.Events.OptionsMenu;
using App.UI.Kit;
using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>One size of the window. The one in force can't be chosen.</summary>
public sealed class ResolutionButton : Component
{
    private Action<ResolutionButton>? _setSelectedButtonAction;

    public ResolutionSettings Resolution { get; private set; }

    public required Button Button { get; init; }
    public required Text ResolutionText { get; init; }

    /// <summary>Marks an entry that could be chosen.</summary>
    public required Node UnselectedIndicator { get; init; }

    /// <summary>Marks the chosen one.</summary>
    public required Node SelectedIndicator { get; init; }

    public void Initialize(string resolutionText, bool isSelectable, ResolutionSettings resolution, Action<ResolutionButton> setSelectedButtonAction)
    {
        Resolution = resolution;
        ResolutionText.Words = resolutionText;
        _setSelectedButtonAction = setSelectedButtonAction;
        SetSelectionState(isSelected: false, isSelectable);
        Button.Clicked += HandleButtonClick;
    }

    /// <summary>
    /// An entry that can't be chosen shows neither indicator, even with isSelected true.
    /// ConfirmChanges passes (true, false) for the size now in force, which leaves it greyed and
    /// unmarked.
    /// </summary>
    public void SetSelectionState(bool isSelected, bool isSelectable)
    {
        Button.Interactable = isSelectable;
        ResolutionText.Colour = isSelectable ? Palette.Ink : Palette.SoftInk;
        UnselectedIndicator.Active = isSelectable && !isSelected;
        SelectedIndicator.Active = isSelectable && isSelected;
    }

    public void HandleButtonClick() => _setSelectedButtonAction?.Invoke(this);
}
