/*
 * Builds a pot with its label beneath and ties both to the model by a colour key. A press sets the
 * active colour and has the word spoken. Each change of the model then runs OnColorChange, which
 * marks the chosen pot and fades those that aren't open.
 */
using App.Activities.Colouring;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.PaintBy.Scripts;

/// <summary>A pot of paint with the colour's name, which it says when it is chosen.</summary>
internal sealed class ColorButton : UiNode
{
    public const float Width = 160;
    public const float Height = Diameter + TextHeight;

    private const float Diameter = 142;
    private const float TextSize = 40;
    private const float TextHeight = 68;
    private const float ClosedAlpha = 0.25f;

    private readonly CanvasGroup _group = new();
    private readonly PaintPot _pot;
    private readonly PaintByModel _model;
    private readonly LpPaintBy.Color _color;
    private readonly int _colorKey;

    public ColorButton(int colorKey, LpPaintBy.Color color, PaintByModel model) : base(color.Label)
    {
        (_colorKey, _color, _model) = (colorKey, color, model);
        Color = GetColor(color);
        _pot = new PaintPot(color.Label, Color, Diameter) { Anchors = Anchors.Top };
        Size = new(Width, Height);
        Add(_group);
        Children.Add(_pot);
        // Of the height of 210, the pot takes 142 and the label 52, which leaves a gap of 16
        // between them.
        Children.Add(new Text("Name", TextSize) { Words = color.Label, IsForReading = true, Anchors = Anchors.Bottom, Size = new(Width, TextHeight - 16) });
        _pot.Button.Clicked += OnButtonPress;
        _model.AddListener(OnColorChange);
    }

    public Colour Color { get; }

    /// <summary>
    /// A value that can't be parsed gives a fully transparent colour instead of an exception.
    /// </summary>
    public static Colour GetColor(LpPaintBy.Color color) => Colour.TryParse(color.ColorValue, out var colour) ? colour : new(0, 0, 0, 0);

    private void OnButtonPress()
    {
        _model.SetActiveColor(_colorKey, Color);
        Loop.Forget(Narrator.Say(_color.Audio, Application.RunToken));
    }

    private void OnColorChange(PaintByData state)
    {
        // Compared by key, so two entries of the same colour stay distinct.
        _pot.Show(state.CurrentColorKey == _colorKey);
        // Asked of the model, not of the state passed in, so the model must already be up to date
        // when it tells its listeners.
        var isOpen = _model.IsOpen(_colorKey);
        (_group.Interactable, _group.Alpha) = (isOpen, isOpen ? 1 : ClosedAlpha);
    }
}
