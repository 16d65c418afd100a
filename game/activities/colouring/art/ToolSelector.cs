/*
 * Makes the whole control one button that switches between two tools. ToggleTool flips the tool,
 * slides the white plate to it and tells the model. Only the colour comes back from the model,
 * through ShowColour, so a tool set elsewhere would not move the plate.
 */
using App.Activities.Colouring.Art;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ArtActivities.Scripts;

/// <summary>Pen or bucket: both are seen, the one in use lies on white, and a tap takes the other one.</summary>
internal sealed class ToolSelector : UiNode
{
    private const float Side = RoundButton.TopBarSize;
    private const float PictureSize = 78;
    private const float Rim = 8;
    private const float SlideSeconds = 0.2f;

    private readonly ArtActivitiesModel _model;
    private readonly UiNode _active = new("Active", new Plate { Radius = Plate.Pill, Shadow = Shadow.Card }) { Size = new(Side - (2 * Rim)) };
    private readonly ToolPicture[] _pictures = [new() { Tool = ActiveTool.Marker }, new() { Tool = ActiveTool.FillBucket }];
    /// <summary>
    /// Must agree with the tool the model starts with, as it isn't read from there.
    /// </summary>
    private ActiveTool _activeTool = ActiveTool.Marker;

    public ToolSelector(ArtActivitiesModel model) : base("ToolSelector", new Plate { Radius = Plate.Pill, Fill = Palette.Line, Shadow = Shadow.Button })
    {
        _model = model;
        Size = new(Side, Side * 2);
        // Added before the pictures, so that the plate lies beneath them.
        Children.Add(_active);
        foreach (var picture in _pictures)
        {
            // The pictures let the pointer through to the button that serves them both.
            picture.TakesPointer = false;
            Children.Add(new UiNode($"{picture.Tool}", picture) { Size = new(PictureSize), LocalPosition = new(0, PlaceOf(picture.Tool), 0) });
        }

        var button = Add(new Button());
        button.Clicked += ToggleTool;
        _model.AddListener(ShowColour);
        _active.LocalPosition = new(0, PlaceOf(_activeTool), 0);
    }

    /// <summary>
    /// The control is two squares high, so their centres lie half a Side above and below its
    /// middle.
    /// </summary>
    private static float PlaceOf(ActiveTool tool) => tool == ActiveTool.Marker ? Side / 2 : -Side / 2;

    private void ToggleTool()
    {
        UiSounds.Play(UiSounds.Tab);
        _activeTool = _activeTool == ActiveTool.Marker ? ActiveTool.FillBucket : ActiveTool.Marker;
        _active.MoveLocalYTo(PlaceOf(_activeTool), SlideSeconds).Eased(Ease.CubicInOut);
        _model.SetCurrentTool(_activeTool);
    }

    private void ShowColour(ArtActivitiesData state) => Array.ForEach(_pictures, picture => picture.Colour = state.CurrentColor);
}
