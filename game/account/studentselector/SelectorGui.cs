using App.Account;
using App.UI.Kit;
using App.UI.Scripts;
using App.Utilities;
using Zerin.Engine;

namespace App.StudentSelector.Scripts;

/// <summary>Shows all children, on several pages when there are many, and keeps the one that was tapped last.</summary>
public sealed class SelectorGui : Component
{
    private readonly FlowGuard _guard = new();
    private string? _selectedProfileUuid;
    private StudentEntry? _selectedProfile;

    /// <summary>Holds the pages side by side.</summary>
    public required Grid GridLayout { get; init; }
    public required HorizontalScrollSnap ScrollSnap { get; init; }

    /// <summary>One page fills it.</summary>
    public required UiNode Viewport { get; init; }
    public required PageDots Pagination { get; init; }

    /// <summary>Shown when there is more than one page.</summary>
    public required Node Arrows { get; init; }
    public required RoundButton ConfirmButton { get; init; }
    public required NodeTemplate PageTemplate { get; init; }
    public required NodeTemplate EntryTemplate { get; init; }

    /// <summary>Keeps a place free, so that all pages begin on the left.</summary>
    public required NodeTemplate EmptyEntryTemplate { get; init; }

    /// <summary>Called when the children can be seen.</summary>
    public Func<Task>? HideLoadingScreen { get; private set; }

    public Func<string, Task>? OnConfirmButton { get; private set; }

    public void Initialize(
        IReadOnlyList<PsProfile.ProfileObj> childProfiles, string? currentProfileUuid, Func<Task> hideLoadingScreen, Func<string, Task> onConfirm)
    {
        (HideLoadingScreen, OnConfirmButton) = (hideLoadingScreen, onConfirm);
        ConfirmButton.Clicked += OnConfirmButtonClick;
        ConfirmButton.Active = false;
        Loop.Forget(BuildPages(childProfiles, currentProfileUuid, Token));
    }

    public static int CalculateNumberOfPages(int childCount, int rows, int cols) => (childCount + (rows * cols) - 1) / (rows * cols);

    protected override void OnDestroy()
    {
        ConfirmButton.Button.RemoveAllListeners();
        (HideLoadingScreen, OnConfirmButton) = (null, null);
    }

    private async Task BuildPages(IReadOnlyList<PsProfile.ProfileObj> children, string? current, CancellationToken ct)
    {
        GridLayout.CellSize = Viewport.BoxSize;
        var firstPage = PageTemplate.Instantiate<Grid>(GridLayout.Node);

        // The grid gives the page its size first, and that says how many places it has.
        await Loop.NextFrame(ct);
        await Loop.NextFrame(ct);
        var (rows, columns) = (GuiUtilities.GetRowsInGridLayout(firstPage), GuiUtilities.GetColumnsInGridLayout(firstPage));
        var pages = CalculateNumberOfPages(children.Count, rows, columns);
        for (var page = 0; page < pages; page++)
        {
            var grid = page == 0 ? firstPage : PageTemplate.Instantiate<Grid>(GridLayout.Node);
            FillPage(grid.Node, children, page * rows * columns, rows * columns, hasNeighbours: pages > 1, current);
        }

        Pagination.Pages = pages > 1 ? pages : 0;
        Arrows.Active = pages > 1;
        await Loop.NextFrame(ct);
        await ScrollSnap.Initialize(GridLayout, random: false, overrideConfig: true).WaitAsync(ct);
        if (HideLoadingScreen is { } hide)
        {
            await hide().WaitAsync(ct);
        }
    }

    private void FillPage(Node page, IReadOnlyList<PsProfile.ProfileObj> children, int first, int places, bool hasNeighbours, string? current)
    {
        for (var i = first; i < first + places; i++)
        {
            if (i < children.Count)
            {
                AddEntry(page, children[i], children, current);
            }
            else if (hasNeighbours)
            {
                EmptyEntryTemplate.Instantiate(page);
            }
        }
    }

    private void AddEntry(Node page, PsProfile.ProfileObj child, IReadOnlyList<PsProfile.ProfileObj> family, string? current)
    {
        var entry = EntryTemplate.Instantiate<StudentEntry>(page);
        var name = $"{child.ProfileDetails?.FirstName} {child.ProfileDetails?.LastName}".Trim();
        entry.Initialize(name, child.ProfileUuid, ChildFace.Of(child.ProfileUuid, family), OnStudentClick);
        if (child.ProfileUuid == current)
        {
            OnStudentClick(entry, child.ProfileUuid);
        }
    }

    private void OnStudentClick(StudentEntry student, string profileUuid)
    {
        _selectedProfile?.SetHighlight(false);
        student.SetHighlight(true);
        (_selectedProfile, _selectedProfileUuid) = (student, profileUuid);
        ConfirmButton.Active = true;
    }

    private void OnConfirmButtonClick()
    {
        if (_selectedProfileUuid is { } child && OnConfirmButton is { } confirm)
        {
            Loop.Forget(_guard.Run(() => confirm(child)));
        }
    }
}
