using App.Audio;
using App.CoreServices.Identity;
using App.CoreServices.Logging;
using App.DesktopSettingsMenu.Scripts;
using App.Loading;
using App.OptionsMenu.Scripts;
using App.UI.Kit;
using App.UI.ParentGate;
using App.UI.Scripts;
using App.Utilities;
using BuildVariant.Scripts;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account.Hud;

/// <summary>The look of the parents' drawer, on the right of the screen.</summary>
internal static class SidebarTemplate
{
    private const float EdgeGap = 36;
    private const float Padding = 48;
    private const float RowHeight = 132;

    /// <summary>Where a computer has signed itself in, it would only lead back to the same child.</summary>
    public static bool CanLogOut => BuildVariantSystem.Initialized &&
        (!BuildVariantSystem.Config.AutoAccountCreation || GlobalContext.Context.Find<AuthenticationService>() is { IsFamilyLogin: true });

    public static Node Build(float width)
    {
        var close = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Anchors = Anchors.TopRight, At = new(-Padding - Corner.Panel, -EdgeGap), Sound = UiSounds.ClosePopup };
        var child = Entry("Switch child", "sidebar_switch_child", width, "emoji_tiger-face", "emoji_frog");
        var parents = Entry("Parents", "sidebar_parents", width, "emoji_shield");
        var logout = Entry("Log out", "126", width, "emoji_door");
        var options = Entry("Options", "options_title", width, "emoji_gear");
        var exit = Entry("Exit", "sidebar_exit", width, "emoji_waving-hand");
        exit.Active = false;
        options.Add(new SettingsMenuButton { SettingsButton = options.Add(new PopAndShrinkButtonUI()), Gate = new ParentGateOpener() });
        var drawer = new UiNode("Drawer", new Plate { Radius = Corner.Panel, Fill = Palette.Cream, Shadow = Shadow.Popup })
        {
            // Its right corners stay outside of the screen.
            Anchors = Anchors.RightEdge,
            Size = new(width + Corner.Panel, 0),
            Children =
            {
                new Text("Title", TypeSize.PanelTitle) { Key = "sidebar_title", Align = TextAlign.Left, Anchors = Anchors.TopLeft, At = new(Padding, -EdgeGap - 10), Size = new(width - 240, 84) },
                close,
                new UiNode("Entries", new Column { Spacing = 24, Align = Anchors.Top }) { Children = { child, parents, options, logout, exit } }.Inset(0, 190, Corner.Panel, 0),
            },
        };
        var (outside, dim) = (new Button(), new CanvasGroup());
        var onscreen = new UiNode("Onscreen") { Anchors = Anchors.Right, At = new(Corner.Panel, 0) };
        var offscreen = new UiNode("Offscreen") { Anchors = Anchors.Right, At = new(width + Corner.Panel + 80, 0) };
        return new UiNode("Sidebar", new Canvas { SortingLayer = Layers.Hud, Order = 1 }, new HudSidebar
        {
            Sidebar = drawer,
            OnscreenPoint = onscreen,
            OffscreenPoint = offscreen,
            CloseButton = close.Add(new PopAndShrinkButtonUI()),
            SwitchUserButton = child.Add(new PopAndShrinkButtonUI()),
            ParentSettingsButton = parents.Add(new PopAndShrinkButtonUI()),
            LogoutButton = logout.Add(new PopAndShrinkButtonUI()),
            ExitButton = exit.Add(new PopAndShrinkButtonUI()),
            ExitButtonRoot = exit,
            Outside = outside,
            Dim = dim,
        })
        {
            Children =
            {
                new UiNode("Outside", outside, dim, new Plate { Radius = 0, Fill = Palette.Dim.WithAlpha(0.3f) }) { Anchors = Anchors.Fill },
                onscreen,
                offscreen,
                drawer,
            },
        };
    }

    public static SidebarFunctions MakeFunctions(Action? onLogout, Action<string>? onChildChange, Action? onExit)
    {
        var services = GlobalContext.Context;
        return new(onLogout, onChildChange, onExit)
        {
            Navigator = services.Need<Navigator>(),
            LoadingScreen = services.Need<ILoadingScreen>(),
            AudioPlayer = services.Need<IAudioPlayer>(),
            LogService = services.Need<LogService>(),
            DesktopMenu = services.Find<IDesktopSettingsMenu>(),
            CanLogOut = CanLogOut,
            ParentPage = new(services.Need<IApi>(), services.Need<ApiUrl>(), services.Need<IdentityModel>(), services.Need<AccountModel>()),
        };
    }

    /// <param name="name">Of the button.</param>
    /// <param name="key">Of its text.</param>
    /// <param name="width">Of the drawer.</param>
    /// <param name="pictures">One, or two that share its place.</param>
    private static CardButton Entry(string name, string key, float width, params string[] pictures)
    {
        var entry = new CardButton(name, new(width - (2 * Padding), RowHeight));
        foreach (var (place, picture) in pictures.Index())
        {
            entry.Face.Children.Add(pictures.Length == 1
                ? new PictureBox("Picture", picture) { Anchors = Anchors.Left, At = new(32, 0), Size = new(72) }
                : new PictureBox("Picture", picture) { Anchors = Anchors.Left, At = new(24 + (place * 40), 14 - (place * 28)), Size = new(52) });
        }

        entry.Face.Children.Add(new Text("Text", TypeSize.TicketsOnCard) { Key = key, Align = TextAlign.Left }.Inset(130, 0, 24, 0));
        return entry;
    }
}
