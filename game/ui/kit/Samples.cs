using App.Audio;
using App.Loading;
using App.UI.Loading;
using Localization.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;
using Zerin.State;

namespace App.UI.Kit;

/// <summary>
/// Single screens with sample data, opened by <c>--scene NAME</c>. What every screen stands on is started first: texts,
/// fonts, sound and the loading screen.
/// </summary>
public static class Samples
{
    /// <summary>The nodes are built when everything is there, and the loading screen is down.</summary>
    public static void Register(string name, Func<IEnumerable<Node>> build) => Scene.Register(name, () => [new Node("Sample", new Start { Build = build })]);

    /// <summary>What leads to each page, by the names of their scenes.</summary>
    public static IReadOnlyDictionary<string, Action<Navigator>> Pages => Game.Current.Single<PageList>().Ways;

    /// <summary>
    /// Names a page of the started game, which needs its services and its child. Opened by itself, the game starts as
    /// usual and goes there from the path.
    /// </summary>
    /// <param name="go">Leads there with sample data; without it, the page's own route is taken, and where it has none, its scene is opened.</param>
    public static void RegisterPage(string scene, Func<IEnumerable<Node>> build, Action<Navigator>? go = null)
    {
        go ??= navigator => Go(scene, navigator);
        Game.Current.Single<PageList>().Ways[scene] = go;
        Scene.Register(scene, () => GlobalContext.Context.Find<Navigator>() is null ? SampleVisit.Build(go) : build());
    }

    private static void Go(string scene, Navigator navigator)
    {
        if (navigator.RouteGenerator.Routes.FirstOrDefault(route => route.Value.ToString() == scene).Key is { } route)
        {
            navigator.PushNamed(route);
        }
        else
        {
            navigator.Push(new SceneNavigationItem(scene));
        }
    }

    private static async Task StartServices()
    {
        await LocalizationSystem.Init();
        var context = GlobalContext.Context;
        if (context.Find<IAudioPlayer>() is null)
        {
            context.Bind<IAudioPlayer>(Keep(new Node("AudioPlayer", new AudioPlayer())).Need<IAudioPlayer>());
        }

        if (context.Find<ILoadingScreen>() is null)
        {
            context.Bind<ILoadingScreen>(Keep(LoadingTemplate.Build()).Need<ILoadingScreen>());
        }
    }

    private static Node Keep(Node node)
    {
        node.SetParent(null);
        Scene.KeepAcrossLoads(node);
        return node;
    }

    private sealed class PageList
    {
        public SortedDictionary<string, Action<Navigator>> Ways { get; } = new(StringComparer.Ordinal);
    }

    private sealed class Start : Component
    {
        public required Func<IEnumerable<Node>> Build { get; init; }

        protected override void OnStart() => Loop.Forget(Open(Token));

        private async Task Open(CancellationToken ct)
        {
            await StartServices().WaitAsync(ct);
            foreach (var node in Build())
            {
                node.SetParent(null);
            }
        }
    }
}
