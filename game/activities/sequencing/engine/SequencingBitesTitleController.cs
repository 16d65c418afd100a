using System.Numerics;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine.TitleScreen;

/// <summary>Tells by a picture what the game is about, and makes way.</summary>
public sealed class SequencingBitesTitleController : Component
{
    private const float TitleInitialIdleTime = 1.1f;
    private const float TitleMoveTime = 0.5f;

    private static readonly Vector3 TitleMoveToPosition = new(0, 8.5f, 0);

    public required SpriteRenderer DimBackground { get; init; }

    public required SpriteRenderer TitleImage { get; init; }

    public async Task Play(Sprite? title, CancellationToken ct)
    {
        TitleImage.Sprite = title;
        DimBackground.FadeTo(0, TitleInitialIdleTime + TitleMoveTime).Eased(Ease.Linear);
        await Loop.Seconds(TitleInitialIdleTime, ct);
        TitleImage.Node.MoveLocalTo(TitleMoveToPosition, TitleMoveTime).Eased(Ease.QuadIn);
        await Loop.Seconds(TitleMoveTime, ct);
    }
}
