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

    public static Node Build(float width)
    {
        var close = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Anchors = Anchors.TopRight, At = new(-Padding - Corner.Panel, -EdgeGap), Sound = UiSounds.ClosePopup };
        var child = Entry("Switch child", "sidebar_switch_child", "emoji_busts-in-silhouette", width);
        var parents = Entry("Parents", "sidebar_parents", "emoji_shield", width);
        var logout = Entry("Log out", "126", "emoji_door", width);
        var options = Entry("Options", "options_title", "emoji_gear", width);
        var exit = Entry("Exit", "sidebar_exit", "emoji_waving-hand", width);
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
            ParentPage = new(services.Need<IApi>(), services.Need<ApiUrl>(), services.Need<IdentityModel>(), services.Need<AccountModel>()),
        };
    }

    private static CardButton Entry(string name, string key, string picture, float width) => new(name, new(width - (2 * Padding), RowHeight))
    {
        Face =
        {
            Children =
            {
                new PictureBox("Picture", picture) { Anchors = Anchors.Left, At = new(32, 0), Size = new(72) },
                new Text("Text", TypeSize.TicketsOnCard) { Key = key, Align = TextAlign.Left }.Inset(130, 0, 24, 0),
            },
        },
    };
}
