using System.Numerics;

namespace Zerin.Engine;

/// <summary>Looks at the world from its node. Several cameras draw one after another, each its own layers.</summary>
public sealed class Camera : Component
{
    public const string MainTag = "MainCamera";

    private const float DefaultSize = Screen.DefaultHeight / (2 * Screen.PixelsPerUnit);

    /// <summary>
    /// The camera that virtual cameras move: the one whose node is tagged "MainCamera", else the first to draw. A scene
    /// without one is seen from its origin.
    /// </summary>
    public static Camera Main => Game.Current.Pictures.Cameras.Main;

    /// <summary>Half of the height it sees, in units.</summary>
    public float OrthographicSize { get; set => Picture.Set(ref field, value); } = DefaultSize;

    /// <summary>Width divided by height.</summary>
    public float Aspect => Screen.Width / Screen.Height;

    /// <summary>Cameras with a higher number draw over those with a lower one.</summary>
    public int Order { get; set => Picture.Set(ref field, value); }

    /// <summary>Node layers that it sees; empty sees all.</summary>
    public IReadOnlySet<string> Layers { get; set => Picture.Set(ref field, value); } = new HashSet<string>();

    /// <summary>Fills the screen before the first camera draws.</summary>
    public Colour Background { get; set => Picture.Set(ref field, value); } = Colour.Black;

    /// <summary>What it sees, in world units.</summary>
    public Rect View
    {
        get
        {
            var place = Node.Position;
            return Rect.Around(new(place.X, place.Y), new(2 * OrthographicSize * Aspect, 2 * OrthographicSize));
        }
    }

    /// <summary>Turns points of the world into points of the virtual screen.</summary>
    internal Matrix3x2 ToScreen
    {
        get
        {
            var place = Node.Position;
            return Matrix3x2.CreateTranslation(-place.X, -place.Y) *
                Matrix3x2.CreateRotation(-Node.WorldAngle * MathF.PI / 180) *
                Matrix3x2.CreateScale(Screen.Height / (2 * OrthographicSize)) *
                Matrix3x2.CreateTranslation(Screen.Size / 2);
        }
    }

    protected internal override void OnEnable() => Game.Current.Pictures.Cameras.Add(this);

    protected internal override void OnDisable() => Game.Current.Pictures.Cameras.Remove(this);

    /// <summary>The point of the world under a point of the screen, at a distance from the camera.</summary>
    public Vector3 ScreenToWorld(Vector2 pixels, float depth = 0) =>
        Matrix3x2.Invert(ToScreen, out var toWorld)
            ? new(Vector2.Transform(pixels, toWorld), Node.Depth + depth)
            : Node.Position;

    public Vector2 WorldToScreen(Vector3 position) => Vector2.Transform(new(position.X, position.Y), ToScreen);

    /// <summary>0 to 1 from the lower left corner of the view.</summary>
    public Vector2 WorldToViewport(Vector3 position) => WorldToScreen(position) / Screen.Size;

    internal bool Sees(Node node) => Layers.Count == 0 || Layers.Contains(node.Layer);
}
