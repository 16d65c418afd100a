using App.AccountActionItems.Scripts;

namespace App.TCPopup.Scripts;

public sealed class TCPopupModel(ActionItemsNavArgs currentArgs)
{
    /// <summary>Lets the others go on that wait for this page.</summary>
    public void MarkCurrentPageAsShown() => currentArgs.IsShown = true;
}
