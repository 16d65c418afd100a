using System.Numerics;
using App.Activities.Books.Stack.Screens;
using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>
/// Looks down on the book from a distance. The game is flat, so it is the book's root that moves and grows; places are those
/// of the book's own world, in which the book lies at depth 0 and the camera before it.
/// </summary>
public sealed class BookCamera : Component
{
    public const float StartFieldOfView = 12.5f;

    private const float FirstDistance = 50;

    /// <summary>In degrees, from the lower to the upper edge of the screen.</summary>
    public float FieldOfView { get; set; } = StartFieldOfView;

    public Vector3 Place
    {
        get => Node.LocalPosition;
        set => Node.LocalPosition = value;
    }

    /// <summary>Pixels of the virtual screen, and the distance from the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var depth = point.Z - Place.Z;
        var onScreen = (new Vector2(point.X - Place.X, point.Y - Place.Y) * PixelsAt(depth)) + DeviceScreen.Current.View.Centre;
        return new(onScreen, depth);
    }

    public Vector3 ScreenToWorld(Vector3 point)
    {
        var inWorld = (new Vector2(point.X, point.Y) - DeviceScreen.Current.View.Centre) / PixelsAt(point.Z);
        return new(Place.X + inWorld.X, Place.Y + inWorld.Y, Place.Z + point.Z);
    }

    /// <summary>0 to 1 from the lower left corner of the screen.</summary>
    public Vector2 WorldToViewport(Vector3 point)
    {
        var (onScreen, view) = (WorldToScreen(point), DeviceScreen.Current.View);
        return new((onScreen.X - view.Left) / view.Width, (onScreen.Y - view.Bottom) / view.Height);
    }

    public Vector3 ViewportToWorld(Vector3 share)
    {
        var view = DeviceScreen.Current.View;
        return ScreenToWorld(new(view.Left + (share.X * view.Width), view.Bottom + (share.Y * view.Height), share.Z));
    }

    protected override void OnCreate()
    {
        Place = Place with { Z = -FirstDistance };
        Show();
    }

    protected override void OnLateUpdate() => Show();

    private void Show()
    {
        if (Node.Parent is { } book)
        {
            var scale = PixelsAt(-Place.Z) / Screen.PixelsPerUnit;
            var middle = (DeviceScreen.Current.View.Centre - (Screen.Size / 2)) / Screen.PixelsPerUnit;
            book.Scale = new(scale);
            book.LocalPosition = new(middle - (new Vector2(Place.X, Place.Y) * scale), 0);
        }
    }

    /// <summary>For a unit at that distance.</summary>
    private float PixelsAt(float depth) => DeviceScreen.Current.Height / (2 * MathF.Tan(FieldOfView * MathF.PI / 360) * MathF.Max(0.01f, depth));
}
