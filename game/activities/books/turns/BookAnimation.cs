using App.Activities.Books.Model;
using App.Activities.Books.Player;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>A part of the book that is seen for a while, and what it does meanwhile.</summary>
/// <param name="Clip">Null for a part that is only there.</param>
internal sealed record BookAnimation(Node Model, string? Clip, TimeWindow Time)
{
    // So short a movement is over before one sees where it began.
    private const float ShortestClip = 0.4f;

    public void Pose(float share)
    {
        if (Clip is null || Model.Get<BookPart>() is not { } part)
        {
            return;
        }

        var isShort = part.Clips.GetValueOrDefault(Clip) < ShortestClip;
        part.Pose(Clip, isShort && share == 0 ? 1 : share);
    }
}
