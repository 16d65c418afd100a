/*
 * Wires up the whole scene of one world and returns its top nodes. Build fetches the services and
 * makes the character early, because the cameras and the shores need it, then hands the parts to
 * LearningPathGame and LearningPathAssets, which hold the same instances that stand in the scene.
 * One Way gives the layout to scenery, places and character. It counts in pixels, so positions
 * pass through Way.ToWorld and lengths are divided by PixelsPerUnit before they reach a node.
 */
using System.Numerics;
using App.Account;
using App.Account.Hud;
using App.Announcements.Scripts;
using App.Audio;
using App.LearningPath.Path.UI;
using App.LearningPath.Path.Worlds;
using App.LearningPath.Scripts;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.LearningPath.Scripts.UI;
using App.Loading;
using App.OnAppStatusUpdate;
using App.UI.Landscape;
using App.UI.Scripts;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;
using Environment = App.LearningPath.Scripts.Utilities.Environment;
using PathNode = App.LearningPath.Scripts.NodeTypes.Node;

namespace App.LearningPath.Path.Scenes;

/// <summary>Builds the path of a world: its scenery, its places, the character, and what lies over them.</summary>
internal sealed class PathScene(Environment environment, LearningPathModel unit, Context services)
{
    public const string ParallaxAddress = "learning_path_parallax";

    // Out to the glow of the one that is next, as a small finger aims.
    private const float PlaceRadius = 1.15f;
    private const float WalkSpeed = 3.4f;
    private const float NodeTolerance = 0.15f;

    private readonly WorldTheme _theme = WorldThemes.Of(environment);

    // Just as long as the unit: no child walks past empty places.
    private readonly Way _way = new(unit.GetTotalNodes(), WorldThemes.Of(environment).HasBoat ? FirstLesson(unit) : 0);

    /// <summary>
    /// One existing portal in any lesson is enough. With none, Build puts the coming-soon sign at
    /// the end of the way.
    /// </summary>
    private bool HasNextWorld => unit.Portals.Values.Any(static portal => portal.Node is { DoesExist: true });

    public IEnumerable<Node> Build()
    {
        // Need stands for what the scene can't do without. The announcements alone are looked up
        // with Find, as PathNews accepts null for them.
        var (account, loadingScreen) = (services.Need<AccountModel>(), services.Need<ILoadingScreen>());
        var (navigator, audioPlayer) = (services.Need<Navigator>(), services.Need<IAudioPlayer>());
        var (analytics, appStatus) = (services.Need<AnalyticService>(), services.Need<OnAppStatusUpdateService>());
        var api = new LearningPathBootstrapper(services.Need<IApi>(), account);
        var character = PathCharacter.Build(environment, _way, _theme.Swims, navigator, loadingScreen);
        var player = character.Need<Tovabel>();
        // The way's width is in pixels while PathCameras takes units. The character must exist by
        // now, since three of the cameras follow it.
        var cameras = new PathCameras(_way.Width / Screen.PixelsPerUnit, character).Build();
        var familyList = ChildSelectTemplate.Build(out var family);
        var hud = GameplayHud.Build(family.ShowChildSelect);
        var ui = hud.Need<GameplayUI>();
        var (bubble, portal) = (PathThings.PictureBubble(), PathThings.Portal());
        // The template gets the method itself and not a finished chest, so no chest is built at
        // this point.
        var prizes = new Prizes { Api = api, AnalyticService = analytics, ChestTemplate = new("Chest", PathThings.Chest) };
        // Goes into the scene empty and to the game as NodeParent. The places made by Places are
        // its siblings, not its children.
        var parent = new Node("Places");
        var invitation = new Invitation();
        var news = new PathNews { Announcements = services.Find<AnnouncementService>() };
        return
        [
            new Node("Game", news, new LearningPathGame
            {
                Unit = unit,
                Api = api,
                Family = account.ProfileModel,
                AppStatus = appStatus,
                LoadingScreen = loadingScreen,
                AudioPlayer = audioPlayer,
                ActivityLaunch = new(navigator, loadingScreen, audioPlayer, analytics),
                Films = new(unit, account.ProfileModel, api, services.Need<ApiUrl>(), loadingScreen, appStatus),
                News = news,
                Display = new(ui, unit, account.ProfileModel),
                Player = player,
                PlayerStats = new(WalkSpeed, NodeTolerance),
                Ui = ui,
                CameraController = cameras.Need<CameraController>(),
                NodeParent = parent,
                Bgm = "path_music",
            }),
            new Node("Assets", invitation, new LearningPathAssets
            {
                Api = api,
                Thumbnail = bubble.Need<ActivityThumbnail>(),
                Portal = portal.Need<Portal>(),
                Prizes = prizes,
                Invitation = invitation,
            }),
            cameras,
            .. new Scenery(_theme, Arrangement.Of(environment), _way).Build(),
            parent,
            .. Places(player),
            .. HasNextWorld ? [] : new[] { PathThings.ComingSoonSign(Way.ToWorld(_way.End)) },
            new Node("Prizes", prizes),
            portal,
            character,
            bubble,
            hud,
            .. familyList,
        ];
    }

    /// <summary>How many places it takes; 0 when it is the only one. Where there is a lake, the next one lies behind it.</summary>
    private static int FirstLesson(LearningPathModel unit) =>
        unit.Activities.Count > 1 ? unit.Activities.Values.First().Count + unit.Prizes.Values.First().Count : 0;

    /// <summary>
    /// Every place between start and end begins with an ActivityComponent. UnitBinding draws on
    /// just these for activities, chests and the portal alike, so there must be at least as many of
    /// them as it binds; start, end and shores carry other components and are passed over.
    /// </summary>
    private IEnumerable<Node> Places(Tovabel player) =>
    [
        Place("Start", _way.Start, new StartingPlaceComponent()),
        .. _way.Places.Select(static place => Place("Place", place, new ActivityComponent(), new CircleCollider { Radius = PlaceRadius })),
        Place("End", _way.End, new EndingPlaceComponent()),
        .. _way.Lake is { } lake ? Shores(lake.Left, lake.Right, player) : [],
    ];

    /// <summary>The character gets into its boat on one shore and out of it on the other, whichever way it comes.</summary>
    private IEnumerable<Node> Shores(float left, float right, Tovabel player) =>
    [
        Place("Left shore", Shore(left + 40), new EventComponent { RightEvents = player.GetOnBoat, LeftEvents = player.GetOffBoat }),
        Place("Right shore", Shore(right - 40), new EventComponent { RightEvents = player.GetOffBoat, LeftEvents = player.GetOnBoat }),
    ];

    /// <summary>
    /// The figure is drawn Way.Before to the left of its node. The event therefore lies that much
    /// further right, while the height is still taken at x: for x = 1000 the node sets it off at
    /// 1000 + Before, just when the figure is seen at 1000.
    /// </summary>
    private Vector2 Shore(float x) => new(x + Way.Before, _way.HeightAt(x));

    /// <summary>
    /// Turns a point of the way, in pixels, into a tagged node in world units that carries the
    /// given components in their order.
    /// </summary>
    private static Node Place(string name, Vector2 place, params ReadOnlySpan<Component> components)
    {
        var node = new Node(name) { Tag = PathNode.Tag, LocalPosition = Way.ToWorld(place) };
        foreach (var component in components)
        {
            node.Add(component);
        }

        // Goes on last, so the node already holds its other components when PathNode joins them.
        // Keep this order when adding more.
        node.Add(new PathNode());
        return node;
    }
}
