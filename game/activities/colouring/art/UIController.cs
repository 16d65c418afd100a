/*
 * Joins the buttons to the canvas and keeps them in step with the model. Undo and Clear call the
 * TextureWriter directly; it reports to the model, whose state returns through
 * OnActionCountChange. Finish only raises OnSubmit. SetPainting opens or shuts the tools and the
 * controls together, and OnDestroy takes off the handlers that OnCreate added.
 */
using App.UI.Kit;
using Zerin.Engine;

namespace App.ArtActivities.Scripts;

/// <summary>The buttons around the picture: one step back, an empty sheet, and "finished".</summary>
internal sealed class UIController : Component
{
    private TapMe? _call;

    public event Action? OnSubmit;

    public required ArtActivitiesModel Model { get; init; }

    public required TextureWriter Canvas { get; init; }

    public required RoundButton Undo { get; init; }

    public required RoundButton Clear { get; init; }

    public required RoundButton Finish { get; init; }

    /// <summary>All controls of the screen.</summary>
    public required CanvasGroup Controls { get; init; }

    public required ToolDisplay Tools { get; init; }

    /// <summary>Whether the child can paint at the moment.</summary>
    public void SetPainting(bool isPainting)
    {
        Tools.IsEnabled = isPainting;
        Controls.Interactable = isPainting;
    }

    protected override void OnCreate()
    {
        (Undo.Interactable, Clear.Interactable, Finish.Interactable) = (false, false, false);
        Model.AddListener(OnActionCountChange);
        Undo.Clicked += Canvas.Undo;
        Clear.Clicked += Canvas.Clear;
        Finish.Clicked += Submit;
    }

    protected override void OnDestroy()
    {
        Finish.Clicked -= Submit;
        Clear.Clicked -= Canvas.Clear;
        Undo.Clicked -= Canvas.Undo;
        Model.RemoveListener(OnActionCountChange);
    }

    private void Submit() => OnSubmit?.Invoke();

    private void OnActionCountChange(ArtActivitiesData state)
    {
        // The two conditions differ after Clear: the snapshot leaves at least one step to take
        // back, while the picture is no longer begun. Undo is then open, Clear and Finish are
        // shut.
        Undo.Interactable = state.ActionCount > 0;
        (Clear.Interactable, Finish.Interactable) = (state.IsBegun, state.IsBegun);
        if (state.IsBegun)
        {
            // Added at the first begun state and kept in the field, so later states don't add
            // another.
            _call ??= Finish.Add(new TapMe());
        }
    }
}
