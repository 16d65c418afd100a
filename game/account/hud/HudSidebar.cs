using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>The drawer of what parents do. It stays beside the screen until it is asked for.</summary>
public sealed class HudSidebar : Component
{
    private const float SlideSeconds = 0.3f;

    private SidebarFunctions? _functions;
    private double _shownAt;

    /// <summary>Marks where the drawer waits.</summary>
    public required UiNode OffscreenPoint { get; init; }
    public required UiNode OnscreenPoint { get; init; }
    public required UiNode Sidebar { get; init; }
    public required PopAndShrink CloseButton { get; init; }
    public required PopAndShrink ParentSettingsButton { get; init; }
    public required PopAndShrink SwitchUserButton { get; init; }
    public required PopAndShrink LogoutButton { get; init; }
    public required PopAndShrink ExitButton { get; init; }
    public required Node ExitButtonRoot { get; init; }

    /// <summary>The rest of the screen. It dims while the drawer is out, and a tap there closes it.</summary>
    public required Button Outside { get; init; }

    /// <summary>Fades the dim.</summary>
    public required CanvasGroup Dim { get; init; }

    public bool IsOpen => Dim.TakesPointer;

    public void Initialize(SidebarFunctions functions)
    {
        _functions = functions;
        Sidebar.At = OffscreenPoint.At;
        CloseButton.AddListener(CloseByTap);
        Outside.Clicked += CloseByTap;
        (Dim.Alpha, Dim.TakesPointer) = (0, false);
        SwitchUserButton.AddListener(() => functions.ChangeUser(Token));
        LogoutButton.AddListener(functions.Logout);
        ParentSettingsButton.AddListener(functions.GoToParentSettings);
        ExitButton.AddListener(functions.Exit);
        ExitButtonRoot.Active |= Platform.Current.IsDesktop;
        LogoutButton.Node.Active = functions.CanLogOut;
    }

    public void ShowSidebar()
    {
        _shownAt = Time.Now;
        Sidebar.Active = true;
        Dim.TakesPointer = true;
        Dim.FadeTo(1, SlideSeconds);
        SidebarFunctions.Tween(Sidebar, OffscreenPoint.At, OnscreenPoint.At, SlideSeconds, Ease.QuadOut);
    }

    public void HideSidebar()
    {
        Sidebar.Active = true;
        Dim.TakesPointer = false;
        Dim.FadeTo(0, SlideSeconds);
        SidebarFunctions.Tween(Sidebar, OnscreenPoint.At, OffscreenPoint.At, SlideSeconds, Ease.QuadIn);
    }

    protected override void OnDestroy()
    {
        foreach (var button in (PopAndShrink[])[CloseButton, SwitchUserButton, LogoutButton, ParentSettingsButton, ExitButton])
        {
            button.RemoveAllListeners();
        }

        _functions?.Destroy();
    }

    private void CloseByTap()
    {
        if (Time.Now - _shownAt >= Motion.SecondTapSeconds)
        {
            HideSidebar();
        }
    }
}
