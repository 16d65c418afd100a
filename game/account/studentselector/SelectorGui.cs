using App.Account.Children;
using App.UI.Buttons;
using App.UI.Kit;
using Zerin.Engine;

namespace App.StudentSelector.Scripts;

/// <summary>Shows all children, on several pages when there are many, and keeps the one that was tapped last.</summary>
public sealed class SelectorGui : Component
{
    private readonly FlowGuard _guard = new();
    private string? _selectedProfileUuid;
    private StudentEntry? _selectedProfile;

    public required BenchPages Pages { get; init; }
    public required RoundButton ConfirmButton { get; init; }
    public required NodeTemplate EntryTemplate { get; init; }

    /// <summary>Called when the children can be seen.</summary>
    public Func<Task>? HideLoadingScreen { get; private set; }

    public Func<string, Task>? OnConfirmButton { get; private set; }

    public void Initialize(
        IReadOnlyList<PsProfile.ProfileObj> childProfiles, string? currentProfileUuid, Func<Task> hideLoadingScreen, Func<string, Task> onConfirm)
    {
        (HideLoadingScreen, OnConfirmButton) = (hideLoadingScreen, onConfirm);
        ConfirmButton.Clicked += OnConfirmButtonClick;
        Show(childProfiles, currentProfileUuid);
    }

    /// <summary>Also for a family that changes while it is looked at.</summary>
    public void Show(IReadOnlyList<PsProfile.ProfileObj> childProfiles, string? currentProfileUuid)
    {
        (_selectedProfile, _selectedProfileUuid) = (null, null);
        ConfirmButton.Active = false;
        Loop.Forget(BuildPages(childProfiles, currentProfileUuid, Token));
    }

    protected override void OnDestroy()
    {
        ConfirmButton.Button.RemoveAllListeners();
        (HideLoadingScreen, OnConfirmButton) = (null, null);
    }

    private async Task BuildPages(IReadOnlyList<PsProfile.ProfileObj> children, string? current, CancellationToken ct)
    {
        var playing = children.ToList().FindIndex(child => child.ProfileUuid == current);
        await Pages.Lay([.. children.Select(child => MakeEntry(child, current))], Math.Max(0, playing), ct);
        if (HideLoadingScreen is { } hide)
        {
            await hide().WaitAsync(ct);
        }
    }

    private Node MakeEntry(PsProfile.ProfileObj child, string? current)
    {
        var entry = EntryTemplate.Instantiate<StudentEntry>(Node);
        var name = $"{child.ProfileDetails?.FirstName} {child.ProfileDetails?.LastName}".Trim();
        entry.Initialize(name, child.ProfileUuid, ChildFace.Of(child), OnStudentClick);
        if (child.ProfileUuid == current)
        {
            OnStudentClick(entry, child.ProfileUuid);
        }

        return entry.Node;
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
