using System.Numerics;
using App.Utilities;
using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>What lies over the child's maps: name, tickets, place on the path, and the drawer of the parents.</summary>
public sealed class GameplayUI : Component
{
    private HudSidebar? _sidebar;

    public required CanvasGroup CanvasGroup { get; init; }
    public required LessonReadout LessonReadout { get; init; }
    public required TicketReadout TicketReadout { get; init; }
    public required ShowHideNavBar ActionBar { get; init; }
    public required PopAndShrink Settings { get; init; }
    public required NodeTemplate SidebarPhone { get; init; }
    public required NodeTemplate SidebarTablet { get; init; }

    /// <summary>What the drawer's buttons do. Gets what is called after a logout, with another child, and on the way out.</summary>
    public required Func<Action, Action<string>, Action, SidebarFunctions> MakeFunctions { get; init; }

    public Action? OnLogout { get; set; }
    public Action? OnExit { get; set; }
    public Action<string>? OnChildChange { get; set; }
    public Action? OnPopupShow { get; set; }
    public Action? OnPopupHide { get; set; }

    /// <summary>Nobody looks at the map meanwhile.</summary>
    public bool IsDrawerOpen => _sidebar is { IsOpen: true };

    public bool AllowInteraction
    {
        set => CanvasGroup.Interactable = value;
    }

    /// <summary>The ticket icon as a place in the world of the map, for tickets that fly there.</summary>
    public Vector3 TicketIconPos
    {
        get
        {
            var pixels = TicketReadout.TicketTownPos;
            return Camera.ScreenToWorld(new(pixels.X, pixels.Y));
        }
    }

    public Camera Camera => field ??= Camera.Main;

    public void ShowUI() => ActionBar.Show();

    public void HideUI() => ActionBar.Hide();

    protected override void OnCreate()
    {
        var isTablet = GuiUtilities.GetAspect() is GuiUtilities.AspectRatio.ASPECT_3x2 or GuiUtilities.AspectRatio.ASPECT_4x3;
        _sidebar = (isTablet ? SidebarTablet : SidebarPhone).Instantiate<HudSidebar>();

        // Others set their callbacks after this.
        _sidebar.Initialize(MakeFunctions(() => OnLogout?.Invoke(), child => OnChildChange?.Invoke(child), () => OnExit?.Invoke()));
        Settings.AddListener(_sidebar.ShowSidebar);
    }

    protected override void OnDestroy()
    {
        if (_sidebar is not null)
        {
            Settings.RemoveListener(_sidebar.ShowSidebar);
        }
    }
}
