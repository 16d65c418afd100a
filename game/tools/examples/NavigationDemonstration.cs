using System.Globalization;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;

namespace App.Examples.NavigationExample.Scripts;

/// <summary>A navigator of its own with four pages and two popups, and what lies on its stack. Escape goes back.</summary>
public sealed class NavigationDemonstration : Component
{
    private static readonly string[] Pages = ["Scene1", "Scene2", "Scene3", "Scene4"];

    private readonly Navigator _navigator = new();

    public required Text StackReadout { get; init; }

    public required InputBox NamedRoute { get; init; }

    /// <summary>Receives the buttons.</summary>
    public required UiNode Buttons { get; init; }

    public static void RegisterPages()
    {
        foreach (var (index, page) in Pages.Index())
        {
            Scene.Register(page, () => [new Node("Camera", new Camera { Background = Palette.Tints[index] })]);
        }
    }

    public static IEnumerable<Node> Build()
    {
        var stack = new Text("Stack", TypeSize.Help) { Anchors = Anchors.RightEdge, At = new(-60, 0), Size = new(600, 0) };
        var route = new InputBox("Route", 400, 100);
        var grid = new Grid { Columns = 3, CellSize = new(380, 120), Spacing = new(20) };
        var buttons = new UiNode("Buttons", grid) { Anchors = Anchors.Left, At = new(40, 0), Size = new(1180, 700), Children = { route } };
        var demonstration = new NavigationDemonstration { StackReadout = stack, NamedRoute = route, Buttons = buttons };
        yield return new Node("Camera", new Camera { Background = Palette.TintPeach });
        yield return new UiNode("Example", new Canvas { SortingLayer = Layers.Hud }, demonstration) { Children = { buttons, stack } };
    }

    protected override void OnCreate()
    {
        Scene.KeepAcrossLoads(Node);
        var routes = Pages.Index().ToDictionary(
            static page => (page.Index + 1).ToString(CultureInfo.InvariantCulture),
            static page => (GeneratorNavigationItem)new SceneNavigationItem(page.Item));
        _navigator.RouteGenerator = new() { Routes = routes };
        foreach (var page in Pages)
        {
            Add(page, () => _navigator.Push(new SceneNavigationItem(page)));
        }

        Add("Pop", () => _navigator.Pop());
        Add("Until Scene1", () => _navigator.PopUntil(static item => $"{item}" == Pages[0]));
        Add("Replace: Scene2", () => _navigator.PushAndReplace(new SceneNavigationItem(Pages[1])));
        Add("First popup", () => ShowPopup("First popup"));
        Add("Second popup", () => ShowPopup("Second popup"));
        Add("Push route", () => _navigator.PushNamed(NamedRoute.Field.Value));
        Add("Replace by route", () => _navigator.PushAndReplaceNamed(NamedRoute.Field.Value));
    }

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Escape))
        {
            _navigator.Pop();
            UpdateStackReadout();
        }
    }

    private void Add(string name, Action action)
    {
        var button = new PillButton(name, 380) { Words = name };
        button.Clicked += () =>
        {
            action();
            UpdateStackReadout();
        };
        Buttons.Children.Add(button);
    }

    private void ShowPopup(string name)
    {
        var text = new Text("Name", TypeSize.Button) { Words = name }.Inset(20, 20, 20, 20);
        var panel = new Panel(name, new(500, 200)) { Anchors = Anchors.Top, At = new(0, -40), Children = { text } };
        var popup = new UiNode(name, new Canvas { SortingLayer = Layers.Popup }) { Children = { panel } };
        popup.SetParent(null);
        _navigator.Push(new SceneNodeNavigationItem(popup));
    }

    private void UpdateStackReadout() => StackReadout.Words = $"{_navigator}";
}
