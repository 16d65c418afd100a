using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Children;

/// <summary>A child as a card with its face and name, to be tapped by the child itself.</summary>
public static class ChildCard
{
    public const float Width = 330;
    public const float Height = 424;

    private const float Gap = 18;
    private const float Photo = Width - (2 * Gap);
    private const float NameHeight = 90;

    public static CardButton Build(string name, ChildFace face) => new(name, new(Width, Height))
    {
        Face =
        {
            Children =
            {
                new Portrait("Photo", Photo, Corner.Tile - Gap) { Face = face, Anchors = Anchors.Top, At = new(0, -Gap) },
                new Text("Name", TypeSize.Name) { Words = name, Anchors = Anchors.Bottom, At = new(0, 6), Size = new Vector2(Photo, NameHeight) },
            },
        },
    };
}
