using System.Numerics;
using App.Account.Children;
using App.Loading;
using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account.Hud;

/// <summary>The look of the family's list.</summary>
public static class ChildSelectTemplate
{
    private const float RowHeight = 132;

    private static readonly Vector2 Size = new(760, 820);

    /// <returns>The popup, which waits switched off, and what opens it.</returns>
    public static IReadOnlyList<Node> Build(out ChildSelect select)
    {
        var popup = new Popup("Family", Size) { Active = false, CloseButton = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Sound = "" } };
        var roomBelow = SidebarFunctions.CanLogOut ? 240 : 60;
        var list = new ScrollList("Children", new(Size.X - 120, Size.Y - 60 - roomBelow)) { Ground = Palette.Paper, Anchors = Anchors.Top, At = new(0, -60) };
        var logout = new PillButton("Log out", 420) { Key = "126", Tone = Tone.Quiet, Anchors = Anchors.Bottom, At = new(0, 48), Active = SidebarFunctions.CanLogOut };
        popup.Panel.Children.Add(list);
        popup.Panel.Children.Add(logout);
        select = new ChildSelect
        {
            Family = GlobalContext.Need<AccountModel>().ProfileModel,
            Navigator = GlobalContext.Need<Navigator>(),
            LoadingScreen = GlobalContext.Need<ILoadingScreen>(),
            MakeFunctions = static onLogout => SidebarTemplate.MakeFunctions(onLogout, null, null),
            Popup = popup,
            ChildTemplate = new("Child", BuildChild),
            ChildrenContainer = list.Content,
            LogoutButton = logout,
        };
        return [popup, new Node("Family list", select)];
    }

    private static UiNode BuildChild()
    {
        var card = new CardButton("Child", new(600, RowHeight));
        var picture = new Portrait("Picture", 96) { Anchors = Anchors.Left, At = new(24, 0) };
        var name = new Text("Name", TypeSize.ChildName) { Align = TextAlign.Left };
        var status = new Badge("Plays", Icon.Check, Tone.Go, 72) { Anchors = Anchors.Right, At = new(-28, 0) };
        card.Face.Children.Add(picture);
        card.Face.Children.Add(name.Inset(140, 0, 120, 0));
        card.Face.Children.Add(status);
        card.Add(new Child { Button = card, Name = name, Picture = picture, Status = status });
        return card;
    }
}
