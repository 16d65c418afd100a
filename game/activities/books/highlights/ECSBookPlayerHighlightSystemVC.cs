using System.Numerics;
using App.Activities.Books.Highlights;
using App.Activities.Books.Pages;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>
/// Lays a box behind each word from the moment on at which it is spoken. Which boxes are seen follows from the clock alone, so
/// it holds after any jump.
/// </summary>
public sealed class ECSBookPlayerHighlightSystemVC(
    IAppConfig appConfig, IECSBookPlayerAPIService apiService, IECSBookPlayerUIViewController uiController, IObjectPooling pooling, BookObjects objects)
    : IECSBookPlayerHighlightSystemVC
{
    private const float Strength = 0.5f;
    private const float Corner = 7;
    private const int UsualLayer = 2;
    private const string UsualColour = "FFD54A";

    private readonly Dictionary<Vector2, Sprite> _boxes = [];
    private ILookup<string, HighlightedWord> _words = Array.Empty<HighlightedWord>().ToLookup(static _ => "");
    private Colour _colour;
    private int _layer;

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        if (apiService.DoesSystemContainType("highlight"))
        {
            pooling.InstantiatePooledObject();
            objects.Highlights.Clear();
            _words = apiService.EntitiesContainingType("highlight", "transform").Select(HighlightedWord.Of).ToLookup(static word => word.Page);
            var settings = apiService.EntitiesContainingType("highlightSettings").FirstOrDefault();
            _colour = Colour.Hex($"#{settings?.Read("highlightSettings", "color") ?? UsualColour}").WithAlpha(Strength);
            _layer = settings?.Read("highlightSettings", "layer").ToInt32(UsualLayer) ?? UsualLayer;
        }

        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        // While pages are turned back or on, nothing is being read.
        var isTurning = state.CurrentState == TimelineState.Rewind || uiController.IsForwardScrolling;
        foreach (var page in _words)
        {
            // The states of pages are only settled at the end of an update: in its middle, one that begins to turn seems to be away.
            var isShowing = !isTurning && objects.Containers[page.Key].Active;
            foreach (var word in page)
            {
                Show(word, isShowing && time >= word.Time.Start);
            }
        }
    }

    public void SystemEnd(IECSTimelineState state)
    {
        pooling.DisableAllPooledObjects();
        objects.Highlights.Clear();
        (_words, Initialized) = (Array.Empty<HighlightedWord>().ToLookup(static _ => ""), false);
    }

    private void Show(HighlightedWord word, bool isSeen)
    {
        var uuid = word.Entity.Uuid;
        if (isSeen == objects.Highlights.ContainsKey(uuid))
        {
            return;
        }

        if (isSeen)
        {
            objects.Highlights[uuid] = Draw(word);
        }
        else if (objects.Highlights.Remove(uuid, out var box))
        {
            pooling.SetActivePooledObject(box, false);
        }
    }

    private Node Draw(HighlightedWord word)
    {
        var box = pooling.GetPooledObject() ?? pooling.CreatePooledObject();
        (box.Name, box.Layer) = (word.Entity.Uuid, appConfig.BookModelLayerName);
        box.SetParent(objects.Containers[word.Page], keepWorld: false);
        box.LocalPosition = new Vector3(word.Corner.X, -word.Corner.Y, 0) / Screen.PixelsPerUnit;
        box.Scale = Vector2.One;
        var renderer = box.Need<SpriteRenderer>();
        (renderer.Sprite, renderer.Colour, renderer.Order) = (FindBox(word.Size), _colour, _layer);
        pooling.SetActivePooledObject(box, true);
        return box;
    }

    private Sprite FindBox(Vector2 size)
    {
        if (!_boxes.TryGetValue(size, out var box))
        {
            _boxes[size] = box = Sprite.Draw(size.X, size.Y, pen => pen.Fill(Outline.Box(new(0, 0, size.X, size.Y), Corner), Colour.White), new(0, 1));
        }

        return box;
    }
}
