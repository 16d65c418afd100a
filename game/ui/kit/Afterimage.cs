using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>The last picture of a scene that has to go at once. It fades while the next scene is there already.</summary>
public sealed class Afterimage : Component
{
    private const float FadeSeconds = 0.3f;

    private readonly Texture _picture = Snapshot.Take();

    private Afterimage() { }

    /// <summary>To be called in the step that ends the scene.</summary>
    public static void Leave()
    {
        var afterimage = new Afterimage();
        var picture = new Image { Texture = afterimage._picture, KeepsAspect = false, TakesPointer = false };
        var group = new CanvasGroup();
        var screen = new UiNode("Afterimage", new Canvas { SortingLayer = Layers.Error }, group, picture, afterimage);
        screen.SetParent(null);
        Scene.KeepAcrossLoads(screen);
        group.FadeTo(0, FadeSeconds).OnComplete(screen.Destroy);
    }

    protected override void OnDestroy() => _picture.Dispose();
}
