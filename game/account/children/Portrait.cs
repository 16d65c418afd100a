using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Children;

/// <summary>A child's picture on its colour, which belong together wherever the child is shown.</summary>
public sealed class Portrait : UiNode
{
    private const float ShareOfAnimal = 0.74f;

    private readonly Plate _ground;
    private readonly PictureBox _animal;

    public Portrait(string name, float size, float radius = Plate.Pill) : base(name)
    {
        Size = new(size);
        _ground = Add(new Plate { Radius = radius, Fill = Palette.TintSky });
        Children.Add(_animal = new PictureBox("Face", "") { Size = new(size * ShareOfAnimal) });
    }

    public ChildFace Face
    {
        set => (_ground.Fill, _animal.Address) = (value.Ground, value.Picture);
    }
}
