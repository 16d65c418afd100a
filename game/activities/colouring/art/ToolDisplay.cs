/*
 * Carries the tool along with the finger and passes the model's state on to both tools. OnUpdate
 * moves the node while the pointer is held over a ready picture, and a rest timer decides whether
 * the tools are seen. UpdateDisplay gives both the current colour and activates only the chosen
 * one's node.
 */
using Zerin.Engine;

namespace App.ArtActivities.Scripts;

/// <summary>The tool in the child's hand. It follows the finger and is laid aside when the finger goes.</summary>
internal sealed class ToolDisplay : Component
{
    private const float RestSeconds = 0.4f;

    /// <summary>
    /// Starts at the limit, so no tool is seen before the first touch.
    /// </summary>
    private float _restedFor = RestSeconds;

    public required ArtActivitiesModel Model { get; init; }

    public required Marker Marker { get; init; }

    public required FillBucket FillBucket { get; init; }

    /// <summary>Nothing is painted while something lies over the picture.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            (Marker.IsEnabled, FillBucket.IsEnabled) = (value, value);
        }
    }

    protected override void OnCreate() => Model.AddListener(UpdateDisplay);

    protected override void OnDestroy() => Model.RemoveListener(UpdateDisplay);

    protected override void OnUpdate()
    {
        var isUsed = IsEnabled && Pointer.IsHeld && Marker.TextureWriter.IsReady && Marker.TextureWriter.IsWithinTexture(Pointer.Position);
        if (isUsed)
        {
            Node.Position = Camera.Main.ScreenToWorld(Pointer.Position);
        }

        // Use sets the timer back to 0, so lifting the finger for less than 0.4 seconds between
        // strokes doesn't make the tool vanish.
        _restedFor = isUsed ? 0 : _restedFor + Time.DeltaTime;
        var isSeen = _restedFor < RestSeconds;
        (Marker.ToolRenderer.Node.Active, FillBucket.ToolRenderer.Node.Active) = (isSeen, isSeen);
    }

    private void UpdateDisplay(ArtActivitiesData state)
    {
        Marker.SetToolColor(state.CurrentColor);
        FillBucket.SetToolColor(state.CurrentColor);
        Marker.Node.Active = state.CurrentTool == ActiveTool.Marker;
        FillBucket.Node.Active = state.CurrentTool == ActiveTool.FillBucket;
    }
}
