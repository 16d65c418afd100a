using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A ground to put things on: white like a card, or cream when it is large.</summary>
public sealed class Panel : UiNode
{
    public Panel(string name, Vector2 size) : base(name)
    {
        Plate = Add(new Plate { Shadow = Shadow.Card });
        Size = size;
    }

    public Plate Plate { get; }

    public Ink Fill
    {
        set => Plate.Fill = value;
    }

    public float Radius
    {
        set => Plate.Radius = value;
    }

    public Shadow Shadow
    {
        set => Plate.Shadow = value;
    }
}
