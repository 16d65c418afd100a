using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// Base of everything that is pressed: a face over a darker lip, a soft shadow below. Its box is the whole of it, lip
/// included. What it shows stands on <see cref="Face"/>.
/// </summary>
public abstract class PressNode : UiNode
{
    private readonly Plate _lip;
    private readonly Plate _face;
    private readonly PressFeel _feel;
    private readonly List<Renderer> _content = [];

    protected PressNode(string name, float lipHeight, float radius, Button? button = null) : base(name)
    {
        Button = Add(button ?? new Button());
        _lip = new Plate { Radius = radius, Shadow = Shadow.Button };
        _face = new Plate { Radius = radius };
        Face = new UiNode("Face", _face).Inset(0, 0, 0, lipHeight);
        var body = new UiNode("Body")
        {
            Anchors = Anchors.Fill,
            Children = { new UiNode("Lip", _lip).Inset(0, lipHeight, 0, 0), Face },
        };
        _feel = Add(new PressFeel { Control = Button, Body = body, Face = Face, LipHeight = lipHeight });
        Children.Add(body);
        Button.StateChanged += _ => ShowTone();
        ShowTone();
    }

    public event Action? Clicked
    {
        add => Button.Clicked += value;
        remove => Button.Clicked -= value;
    }

    public Button Button { get; }

    public bool Interactable
    {
        get => Button.Interactable;
        set => Button.Interactable = value;
    }

    public Tone Tone
    {
        get;
        set
        {
            field = value;
            ShowTone();
        }
    } = Tone.Quiet;

    /// <summary>Address of the answer to a touch; empty for none.</summary>
    public string Sound
    {
        get => _feel.Sound;
        set => _feel.Sound = value;
    }

    /// <summary>The part that sinks. Icons and texts of your own go here.</summary>
    public UiNode Face { get; }

    /// <summary>Pictures and texts that take the colour of the tone.</summary>
    protected T Coloured<T>(T renderer) where T : Renderer
    {
        _content.Add(renderer);
        renderer.Colour = Tone.Content;
        return renderer;
    }

    private void ShowTone()
    {
        // What only waits for a moment, with its whole group, keeps its colours.
        var tone = Button.Interactable ? Tone : Tone.Disabled;
        (_lip.Fill, _face.Fill, _face.HasShine) = (tone.Lip, tone.Face, tone.HasShine);
        _content.ForEach(renderer => renderer.Colour = tone.Content);
    }
}
