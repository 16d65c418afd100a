using System.Numerics;
using App.Services.Content;
using Zerin.Engine;

namespace App.WordTapper.Scripts.Game;

/// <summary>A hole with its mole, which is seen only above the hole's edge.</summary>
internal sealed class WordTapperHoleView : UiNode
{
    // Cutting along straight lines costs nothing; the rim covers the corners.
    private const float Edge = -28;

    private static readonly Vector2 HoleSize = new(316, 114);
    private static readonly Vector2 WindowSize = new(380, 480);

    /// <param name="skin">Begins the addresses of the place's drawings: "word_tapper_garden_japan_1".</param>
    public WordTapperHoleView(string skin, string place, LoadedAssets drawings) : base("Hole")
    {
        Size = HoleSize;
        Mole = new(place, drawings.Get<Sprite>($"{skin}_sign_mask"));
        Children.Add(MakePart("Back", $"{skin}_hole"));
        Children.Add(new UiNode("Window", new Clip()) { Pivot = new(0.5f, 0), At = new(0, Edge), Size = WindowSize, Children = { Mole } });
        Children.Add(MakePart("Rim", $"{skin}_hole_rim"));

        UiNode MakePart(string name, string address) =>
            new(name, new Image { Sprite = drawings.Get<Sprite>(address), TakesPointer = false }) { Anchors = Anchors.Fill };
    }

    public WordTapperMoleView Mole { get; }

    public void Settle(LpWordTapper.HolePosition place)
    {
        At = new(place.XPosition, place.YPosition);
        Mole.Settle(place);
    }
}
