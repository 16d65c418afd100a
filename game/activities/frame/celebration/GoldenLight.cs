using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame.Celebration;

/// <summary>Lies over a backdrop, as if what was won shone upon everything.</summary>
public sealed class GoldenLight : UiNode
{
    /// <param name="height">Of what shines, above the middle of the screen.</param>
    public GoldenLight(float height = 0) : base("Light", new Plate { Radius = 0, Fill = Shine(height), TakesPointer = false }) => Anchors = Anchors.Fill;

    private static Ink Shine(float height) =>
        Ink.Round((Screen.Size / 2) - new Vector2(0, height), Screen.Size.Length() / 2, Palette.Cream, Palette.Cream, Palette.Sun, Palette.SunLip);
}
