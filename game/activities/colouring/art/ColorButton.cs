/*
 * Ties one paint pot to the shared model. A tap sets the model's colour and has the name spoken,
 * and the change comes back through OnColorChange, which marks or unmarks the pot. OnStart hooks
 * up both handlers and OnDestroy takes the same two off again.
 */
using App.Activities.Colouring;
using App.UI.Audio;
using Kivo.Rules;
using Zerin.Engine;

namespace App.ArtActivities.Scripts;

/// <summary>Chooses a colour and says its name.</summary>
internal sealed class ColorButton : Component
{
    public required PaintPot Pot { get; init; }

    public required Colour Color { get; init; }

    /// <summary>Id of the word for it.</summary>
    public required string Name { get; init; }

    public required ArtActivitiesModel Model { get; init; }

    /// <summary>Whether it is the chosen one.</summary>
    public bool IsChosen { get; set; }

    protected override void OnStart()
    {
        Model.AddListener(OnColorChange);
        Pot.Button.Clicked += SetColor;
        if (IsChosen)
        {
            Model.SetCurrentColor(Color);
        }
    }

    protected override void OnDestroy()
    {
        Pot.Button.Clicked -= SetColor;
        Model.RemoveListener(OnColorChange);
    }

    private void SetColor()
    {
        Model.SetCurrentColor(Color);
        Loop.Forget(Narrator.Say(OwnMedia.NameOf(Name), Token));
    }

    private void OnColorChange(ArtActivitiesData state)
    {
        // Chosen by colour, not by identity: two pots with equal colours would both be marked.
        IsChosen = state.CurrentColor == Color;
        Pot.Show(IsChosen);
    }
}
