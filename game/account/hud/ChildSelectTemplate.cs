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
    private const float RowWidth = 600;
    private const float RowHeight = 132;
    private const float RowGap = 20;
    private const float SideGap = 36;
    private const float TitleTop = 44;
    private const float TitleHeight = 96;
    private const float EdgeGap = 40;
    private const float ButtonGap = 24;

    // The list cuts off what stands over its edge.
    private const float RoomForShadows = 32;

    // More children stand in two columns: small ones don't know that a list goes on.
    private const int MostRows = 4;

    // Where even these don't fit, half of the next row says so.
    private const float RowsOfMore = 3.6f;

    /// <returns>The popup, which waits switched off, and what opens it.</returns>
    public static IReadOnlyList<Node> Build(out ChildSelect select)
    {
        var (account, navigator, loadingScreen) = (GlobalContext.Need<AccountModel>(), GlobalContext.Need<Navigator>(), GlobalContext.Need<ILoadingScreen>());
        var popup = new Popup("Family", default) { Active = false, CloseButton = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Sound = "" } };
        var list = new ScrollList("Children", default)
        {
            Ground = Palette.Cream,
            Column = { Padding = Margins.All(RoomForShadows) },
            Anchors = Anchors.Top,
            At = new(0, -TitleTop - TitleHeight),
        };
        var rows = new Grid { CellSize = new(RowWidth, RowHeight), Spacing = new(RowGap), FitsHeight = true };
        var cards = new UiNode("Rows", rows);
        list.Content.Children.Add(cards);
        var add = new RoundButton("New child", Icon.Plus, RoundButton.ArrowSize) { Tone = Tone.Go, Sound = "" };
        var logout = new PillButton("Log out", 420) { Key = "126", Tone = Tone.Quiet, Active = SidebarTemplate.CanLogOut };
        popup.Panel.Fill = Palette.Cream;
        popup.Panel.Children.Add(new Text("Title", TypeSize.PanelTitle) { Key = "onboarding_who", Anchors = Anchors.Top, At = new(0, -TitleTop), Size = new(RowWidth, TitleHeight) });
        popup.Panel.Children.Add(list);
        popup.Panel.Children.Add(new UiNode("Buttons", new Row { Spacing = ButtonGap })
        {
            Anchors = Anchors.BottomEdge,
            At = new(0, EdgeGap),
            Size = new(0, RoundButton.ArrowSize),
            Children = { add, logout },
        });
        select = new ChildSelect
        {
            Family = account.ProfileModel,
            Navigator = navigator,
            LoadingScreen = loadingScreen,
            MakeFunctions = static onLogout => SidebarTemplate.MakeFunctions(onLogout, null, null),
            Popup = popup,
            ChildTemplate = new("Child", BuildChild),
            ChildrenContainer = cards,
            MakeRoom = MakeRoom,
            NewChild = new(account, navigator, loadingScreen),
            AddButton = add,
            LogoutButton = logout,
        };
        return [popup, new Node("Family list", select)];

        void MakeRoom(int children)
        {
            rows.Columns = children > MostRows ? 2 : 1;
            var lines = (children + rows.Columns - 1) / rows.Columns;
            var (width, height) = (SizeOf(rows.Columns, RowWidth), SizeOf(lines > MostRows ? RowsOfMore : lines, RowHeight));
            list.Size = new(width, height);
            popup.Panel.Size = new(width + (2 * SideGap), TitleTop + TitleHeight + height + RoundButton.ArrowSize + EdgeGap);
        }

        static float SizeOf(float count, float each) => (count * (each + RowGap)) - RowGap + (2 * RoomForShadows);
    }

    private static UiNode BuildChild()
    {
        var card = new CardButton("Child", new(RowWidth, RowHeight));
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
