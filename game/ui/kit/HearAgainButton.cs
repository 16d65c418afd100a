using Kivo.Rules;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// The loudspeaker in the upper left corner: says once more what a child is asked to do. It looks the same on every screen.
/// </summary>
public static class HearAgainButton
{
    public const float EdgeGap = 36;

    /// <summary>Where it stands beside a back button.</summary>
    public const float NextPlace = EdgeGap + RoundButton.TopBarSize + 24;

    public static RoundButton Make(float x = EdgeGap, float y = EdgeGap) => new("Hear again", Icon.None)
    {
        Picture = OwnPictures.Loudspeaker,
        Anchors = Anchors.TopLeft,
        At = new(x, -y),
        Sound = "",
    };
}
