using System.Numerics;

namespace App.UI.Kit;

/// <summary>A card that can be pressed: a child to choose, a thing to buy. Put pictures and texts on its face.</summary>
public sealed class CardButton : PressNode
{
    private const float LipHeight = 14;

    public CardButton(string name, Vector2 size) : base(name, LipHeight, Corner.Tile) => Size = size;
}
