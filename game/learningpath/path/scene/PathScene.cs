using System.Numerics;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.LearningPath.Scripts.UI;
using App.LearningPath.Worlds;
using App.UI.Scripts;
using Zerin.Engine;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Scripts;

/// <summary>Builds the path of a world: its scenery, its places, the character, and what lies over them.</summary>
/// <param name="places">How many places the unit needs.</param>
/// <param name="firstLesson">How many of them belong to its first lesson; 0 when it is the only one. Where there is a lake, the next one lies behind it.</param>
internal sealed class PathScene(Environment environment, int places, int firstLesson, bool hasNextWorld)
{
    public const string ParallaxAddress = "learning_path_parallax";

    // Out to the glow of the one that is next, as a small finger aims.
    private const float PlaceRadius = 1.15f;
    private const float WalkSpeed = 3.4f;
    private const float NodeTolerance = 0.15f;

    private readonly WorldTheme _theme = WorldThemes.Of(environment);
    private readonly Way _way = new(places, WorldThemes.Of(environment).HasBoat ? firstLesson : 0);

    public IEnumerable<Node> Build()
    {
        var character = PathCharacter.Build(environment, _way, _theme.Swims);
        var player = character.Need<Tovabel>();
        var cameras = new PathCameras(_way.Width / Screen.PixelsPerUnit, character).Build();
        var hud = GameplayHud.Build();
        var (bubble, portal, prizes) = (PathThings.PictureBubble(), PathThings.Portal(), new Node("Prizes", new Prizes { ChestTemplate = new("Chest", PathThings.Chest) }));
        var parent = new Node("Places");
        var invitation = new Invitation();
        return
        [
            new Node("Game", new LearningPathGame
            {
                Player = player,
                PlayerStats = new(WalkSpeed, NodeTolerance),
                Ui = hud.Need<GameplayUI>(),
                CameraController = cameras.Need<CameraController>(),
                NodeParent = parent,
                Bgm = "path_music",
            }),
            new Node("Assets", invitation, new LearningPathAssets
            {
                Thumbnail = bubble.Need<ActivityThumbnail>(),
                Portal = portal.Need<Portal>(),
                Prizes = prizes.Need<Prizes>(),
                Invitation = invitation,
            }),
            cameras,
            .. new Scenery(_theme, Arrangement.Of(environment), _way).Build(),
            parent,
            .. Places(player),
            .. hasNextWorld ? [] : new[] { PathThings.ComingSoonSign(Way.ToWorld(_way.End)) },
            prizes,
            portal,
            character,
            bubble,
            hud,
        ];
    }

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

    private Vector2 Shore(float x) => new(x + Way.Before, _way.HeightAt(x));

    private static Node Place(string name, Vector2 place, params ReadOnlySpan<Component> components)
    {
        var node = new Node(name) { Tag = NodeTypes.Node.Tag, LocalPosition = Way.ToWorld(place) };
        foreach (var component in components)
        {
            node.Add(component);
        }

        node.Add(new NodeTypes.Node());
        return node;
    }
}
