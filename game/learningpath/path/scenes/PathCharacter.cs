/*
 * Assembles the character from two nested nodes: the outer one carries Tovabel, and the inner one,
 * Look, holds the shadow, the touch box, the boat and the figures. This split lets BesideWay shift
 * what is seen while the outer position stays untouched. Build takes one animation package,
 * swimming or walking, and gives its skeletons both to Tovabel and to the tree.
 */
using System.Numerics;
using App.LearningPath.Path.Character;
using App.LearningPath.Path.Worlds;
using App.LearningPath.Scripts;
using App.Loading;
using App.UI.Audio;
using App.UI.Kit;
using App.UI.Landscape;
using Zerin.Engine;
using Zerin.Navigation;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Path.Scenes;

/// <summary>Builds the character with its ways to move, its shadow and the boat of its world.</summary>
internal static class PathCharacter
{
    private const float Scale = 268f / 360;
    private const float IdleSeconds = 6;

    public static Node Build(Environment environment, Way way, bool swims, Navigator navigator, ILoadingScreen loadingScreen)
    {
        var boat = new Node("Boat") { LocalPosition = new(0, 0.05f, 0) };
        // A world without a boat picture still gets the node, only empty, because BoatPivot is set
        // in either case.
        if (Boats.PictureOf(environment) is { } picture)
        {
            boat.Add(new WorldPicture { Address = picture, Width = 330, Order = PathOrder.Character + 1 });
        }

        TovabelAnimationPackage[] packages = swims ? [Package(TovabelType.Swimming)] : [Package(TovabelType.Walking)];
        // The draw orders stack from here: shadow 4, figure 5, boat picture 6, so the boat covers
        // part of the figure.
        var shadow = new SpriteRenderer { Sprite = DrawShadow(swims ? 0.16f : 0.26f), Order = PathOrder.Character - 1 };
        var look = new Node("Look", new BesideWay { Way = way, Shadow = shadow })
        {
            Children =
            {
                new Node("Shadow", shadow),
                new Node("Touch", new BoxCollider { Size = new(1.9f, 2.6f), Offset = new(0, 1.3f) }),
                boat,
            },
        };
        foreach (var package in packages)
        {
            look.Children.Add(new Node("Moving", package.LocomotionAnim, MouthOf(package.LocomotionAnim)) { Scale = new(Scale) });
            look.Children.Add(new Node("Resting", package.IdleAnim, MouthOf(package.IdleAnim)) { Scale = new(Scale) });
        }

        return new Node("Tovabel", new Tovabel { Navigator = navigator, LoadingScreen = loadingScreen, AnimationPackages = packages, BoatPivot = boat }) { Children = { look } };
    }

    private static TovabelAnimationPackage Package(TovabelType type) => new()
    {
        LocomotionAnim = Figure(),
        IdleAnim = Figure(),
        IdleTime = IdleSeconds,
        TovabelType = type,
    };

    /// <summary>
    /// Makes a new skeleton on each call, as a package needs one for moving and one for resting,
    /// each on its own node with its own mouth.
    /// </summary>
    private static Skeleton Figure()
    {
        var figure = new Skeleton { Data = Figures.Of(Figures.Character), Order = PathOrder.Character };
        figure.Set(1, "blink", loop: true);
        return figure;
    }

    private static Mouth MouthOf(Skeleton figure) => new() { Figure = figure, Speaker = Speakers.Kivo };

    private static Sprite DrawShadow(float strength) => Sprite.Draw(
        180, 40, pen => pen.Shadow(Outline.Ellipse(new(8, 4, 164, 32)), 0, 6, Palette.Ink.WithAlpha(strength)));

    /// <summary>
    /// Keeps the figure on the winding way, a little before the place that it has reached, so that it hides neither the
    /// place nor the bubble. Into the portal it goes itself.
    /// </summary>
    private sealed class BesideWay : Component
    {
        private Tovabel? _character;
        /// <summary>
        /// How much of the offset from the outer node applies: 1 is all of it, 0 puts Look right on
        /// that node. It only falls, so a jump can't be taken back on the same character.
        /// </summary>
        private float _share = 1;

        public required Way Way { get; init; }

        public required SpriteRenderer Shadow { get; init; }

        protected override void OnStart() => _character = Node.Parent?.Get<Tovabel>();

        protected override void OnLateUpdate()
        {
            var place = Node.Parent?.Position ?? Vector3.Zero;
            if (_character is { IsJumping: true })
            {
                // The shadow fades by the same share that closes the offset, so it is gone just
                // when the figure meets the outer node.
                _share = Moves.Towards(_share, 0, Time.DeltaTime);
                Shadow.Alpha = _share;
            }

            // FeetAt wants pixels, hence the multiplication, and ToWorld answers in units. Taking
            // off place.Y turns that height into an offset from the outer node.
            var y = Way.ToWorld(Way.FeetAt(place.X * Screen.PixelsPerUnit)).Y - place.Y;
            // Way.Before is in pixels and moves the figure to the left. At a share of 0.5 both
            // offsets are halved.
            Node.LocalPosition = new(-Way.Before / Screen.PixelsPerUnit * _share, y * _share, 0);
        }
    }
}
