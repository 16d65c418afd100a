using System.Numerics;
using App.Understanding;
using Zerin.Engine;

namespace App.Activities.Understanding;

/// <summary>Where the board and the cards stand in one phase of a round, from the middle of the screen.</summary>
internal sealed record KeyFrame(Vector2 Board, float BoardScale, float CardsY)
{
    private const float Below = -900;
    private const float CardGap = 40;
    private const float RoomForHost = 330;

    /// <summary>Above the screen, before the game begins.</summary>
    public static readonly KeyFrame Initial = new(new(0, 1000), 1, Below);

    /// <summary>The board alone, large, while it is read or watched.</summary>
    public static readonly KeyFrame Intro = new(new(0, 20), 1, Below);

    /// <summary>The board above, and the pictures below it.</summary>
    public static readonly KeyFrame PresentOptions = new(new(0, 262), 0.68f, -278);

    /// <summary>On a narrow screen the cards move aside for the host.</summary>
    public Vector2 PlaceOfCard(int index)
    {
        const int Middle = MeaningModel.PicturesInRound / 2;
        const float Pitch = TargetFrame.Side + CardGap;
        var left = (-Screen.Width / 2) + RoomForHost;
        var aside = MathF.Max(0, left + (Pitch * Middle) + (TargetFrame.Side / 2));
        return new(aside + ((index - Middle) * Pitch), CardsY);
    }
}
