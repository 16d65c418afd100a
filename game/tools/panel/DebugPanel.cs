using System.ComponentModel;
using System.Numerics;
using System.Reflection;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Tools.Panel;

/// <summary>The drawer of the testers. It opens at a small button in the lower left corner, and stays over all scenes.</summary>
internal sealed class DebugPanel
{
    private const float Width = 900;
    private const float Gap = 16;
    private const float HeadingHeight = 56;
    private const int TabsInRow = 4;

    private readonly UiNode _drawer;
    private readonly ScrollList _list;

    public DebugPanel(IReadOnlyList<object> containers)
    {
        _list = new ScrollList("Entries", default);
        _list.Column.Spacing = Gap;
        _list.Column.Padding = new(Gap, 0, Gap, 0); // Buttons grow under the mouse.
        _list.Inset(0, 250, 0, 130);
        const float TabsWidth = Width - (2 * Gap);
        var grid = new Grid { Columns = TabsInRow, CellSize = new(TabsWidth / TabsInRow - Gap, 92), Spacing = new(Gap) };
        var tabs = new UiNode("Containers", grid) { Anchors = Anchors.Top, At = new(0, -Gap), Size = new(TabsWidth, 220) };
        foreach (var container in containers)
        {
            tabs.Children.Add(PanelEntry.Button(NameOf(container.GetType()), () => Show(container)));
        }

        _drawer = new UiNode("Drawer", new Plate { Radius = 0, Fill = Palette.Cream, Shadow = Shadow.Popup })
        {
            Anchors = Anchors.LeftEdge,
            Size = new(Width, 0),
            Active = false,
            Children = { tabs, _list },
        };
        var open = new RoundButton("Tools", Icon.Menu, 84) { Anchors = Anchors.BottomLeft, At = new(Gap), Sound = "" };
        open.Clicked += () => _drawer.Active = !_drawer.Active;

        // Also over the popup of a start that fails: here the game is sent back to servers that are of use.
        Root = new UiNode("Debug panel", new Canvas { SortingLayer = Layers.Error, Order = 1 }) { Children = { _drawer, open } };
        Root.SetParent(null);
        Scene.KeepAcrossLoads(Root);
        Show(containers[0]);
    }

    public static UiNode? Root { get; private set; }

    /// <summary>Its letters grow, as long as it ends at the edges of the screen.</summary>
    public static void Grow(float scale)
    {
        if (Root is { IsAlive: true } root)
        {
            var drawer = (UiNode)root.Children[0];
            scale = MathF.Min(scale, Screen.Width / Width);
            (drawer.Scale, drawer.Size) = (new(scale), new(Width, (Screen.Height / scale) - Screen.Height));
        }
    }

    /// <summary>For actions that lead to another page.</summary>
    public static void Hide()
    {
        if (Root is { IsAlive: true } root)
        {
            root.Children[0].Active = false;
        }
    }

    private void Show(object container)
    {
        foreach (var old in _list.Content.Children.ToArray())
        {
            old.Destroy();
        }

        var category = "";
        foreach (var member in container.GetType().GetMembers(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Where(IsEntry).OrderBy(PlaceOf))
        {
            var next = member.GetCustomAttribute<CategoryAttribute>()?.Category ?? category;
            if (next != category)
            {
                category = next;
                _list.Content.Children.Add(new Text(next, TypeSize.Help) { Words = next, Colour = Palette.SoftInk, Align = TextAlign.Left, Size = new Vector2(0, HeadingHeight) });
            }

            _list.Content.Children.Add(PanelEntry.Of(container, member, NameOf(member)));
        }

        _list.Scroll.NormalisedPosition = Vector2.One;
    }

    // Properties bring their own methods along.
    private static bool IsEntry(MemberInfo member) => member switch
    {
        PropertyInfo => true,
        MethodInfo method => !method.IsSpecialName && method.GetParameters().Length == 0,
        _ => false,
    };

    // As written: numbers of methods and of properties can't be compared.
    private static int PlaceOf(MemberInfo member) => (member as PropertyInfo)?.GetMethod?.MetadataToken ?? member.MetadataToken;

    private static string NameOf(MemberInfo member) => member.GetCustomAttribute<DisplayNameAttribute>()?.DisplayName ?? member.Name;
}
