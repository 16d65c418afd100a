/*
 * Makes everything but the highlighted things ignore touches, lifts those above the dim, then
 * fades the dim in. Each layer is noted before it is changed, and Restore puts the noted ones back
 * when the step completes. The start counts as finished when the dim is fully there, the
 * completion when the layers are restored.
 */
using App.UI.Kit;
using Zerin.Engine;

namespace App.TutorialSequencer.Scripts.Components.TutorialSequenceComponents;

/// <summary>Darkens the scene, and makes it deaf, except for the things that the step is about.</summary>
public sealed class DimSequenceComponent : TutorialSequenceComponent
{
    private const string DimBackgroundKey = "tutorial_dim";
    private const string DimIgnoreTag = "IgnoreTutorialDim";
    private const string IgnoreRaycastLayer = "Ignore Raycast";

    /// <summary>
    /// The layers to give back, by node. Highlighted nodes are taken out again, as they get theirs
    /// back at once.
    /// </summary>
    private readonly Dictionary<Node, string> _ignoredObjectsLayers = [];
    private readonly Dictionary<Renderer, string> _highlightedSortingLayers = [];
    private bool _isStartFinished;
    private bool _isCompleteFinished;

    public DimSequenceComponent(IEnumerable<Node> highlightedObjects) => HighlightedObjects = [.. highlightedObjects];

    public override bool IsStartFinished => _isStartFinished;

    public override bool IsCompleteFinished => _isCompleteFinished;

    /// <summary>They stand before the dim and can be touched.</summary>
    public List<Node> HighlightedObjects { get; }

    public DimController? DimController { get; private set; }

    public override void OnStart(CancellationToken ct) => Loop.Forget(Begin(ct));

    public override void OnComplete(CancellationToken ct)
    {
        if (DimController is { } dim)
        {
            // The layers wait for the end of the fade; restored sooner, the highlighted things
            // would drop behind a sheet that is still dark.
            dim.Hide(() =>
            {
                dim.Node.Destroy();
                Restore();
            });
        }
        else
        {
            Restore();
        }
    }

    private async Task Begin(CancellationToken ct)
    {
        // Comes before the dim is made, so the dim's own nodes are not among those changed. Only
        // the tag of a root counts, and it spares the whole branch below.
        foreach (var node in Scene.Roots.Where(static root => root.Tag != DimIgnoreTag).SelectMany(static root => root.Branch()))
        {
            _ignoredObjectsLayers[node] = node.Layer;
            node.Layer = IgnoreRaycastLayer;
        }

        foreach (var node in HighlightedObjects.SelectMany(static thing => thing.Branch()))
        {
            // False for a node under a root with the ignore tag: its layer was never changed, so
            // there is nothing to give back.
            if (_ignoredObjectsLayers.Remove(node, out var layer))
            {
                node.Layer = layer;
            }

            foreach (var renderer in node.GetAll<Renderer>())
            {
                _highlightedSortingLayers[renderer] = renderer.SortingLayer;
                renderer.SortingLayer = Layers.Foreground;
            }
        }

        // Without a dim the step still starts, with the scene deaf but not darkened.
        DimController = await Make<DimController>(DimBackgroundKey, ct);
        if (DimController is { } dim)
        {
            dim.Show(() => _isStartFinished = true);
        }
        else
        {
            _isStartFinished = true;
        }
    }

    private void Restore()
    {
        foreach (var (node, layer) in _ignoredObjectsLayers)
        {
            node.Layer = layer;
        }

        foreach (var (renderer, layer) in _highlightedSortingLayers)
        {
            renderer.SortingLayer = layer;
        }

        // Emptied so that another call would not write old layers over newer ones.
        _ignoredObjectsLayers.Clear();
        _highlightedSortingLayers.Clear();
        _isCompleteFinished = true;
    }
}
