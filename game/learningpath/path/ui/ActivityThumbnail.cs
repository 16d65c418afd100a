/*
 * Shows a bubble with a picture over a given place and hands taps on to the caller's action.
 * OnCreate keeps the scale and button position the bubble was built with and switches it off, so
 * it has to run before Display, which grows the bubble back to that scale and then starts the bob.
 * Hide stops the motion and puts the button back. From OnStart on, a listener ties the collider to
 * the input model.
 */
using System.Numerics;
using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.UI;

/// <summary>The bubble over the place where the character stands, with the picture of the activity. A tap plays it.</summary>
public sealed class ActivityThumbnail : Component
{
    private const float ScaleSeconds = 0.4f;
    private const float BobHeight = 0.1f;
    private const float BobSeconds = 0.5f;
    private const float PictureSize = 212;
    private const float BadgeSize = 84;
    private const float Gap = 14;
    private const string PopSound = "sound_bubble_pop";

    private LearningPathInputModel? _learningPathInputModel;
    private Vector3 _localThumbnailPos;
    private Vector2 _startScale = Vector2.One;

    public required SpriteRenderer ThumbnailRenderer { get; init; }

    public required SpriteRenderer ActionIconRenderer { get; init; }

    /// <summary>Everything that is seen of the bubble.</summary>
    public required Node ThumbnailContainer { get; init; }

    public required Collider Collider { get; init; }

    public required PopAndShrinkButton Button { get; init; }

    public void Display(Vector3 worldPos, Sprite? thumbnail, Sprite? actionIcon, Action onTap)
    {
        // The same bubble can be displayed again for another activity; an action left from before
        // would run on the next tap too.
        Button.RemoveAllListeners();
        ThumbnailContainer.Scale = Vector2.Zero;
        Node.Position = worldPos;
        ShowPictures(thumbnail, actionIcon);
        // Until OnStart has fetched the model, input counts as allowed; later changes arrive
        // through the listener.
        Collider.Enabled = _learningPathInputModel?.AllowedInput ?? true;
        ThumbnailContainer.Active = true;
        Button.AddListener(onTap);
        UiSounds.Play(PopSound);
        ThumbnailContainer.ScaleTo(_startScale, ScaleSeconds).Eased(Ease.BackOut, 1.4f).OnComplete(BobThumbnail);
    }

    public void Hide()
    {
        Tween.Kill(Button.Node);
        Tween.Kill(ThumbnailContainer);
        // The bob may have been stopped halfway, and the next one would start from that height
        // instead of the resting place.
        Button.Node.LocalPosition = _localThumbnailPos;
        Collider.Enabled = false;
        ThumbnailContainer.Active = false;
    }

    public void BobThumbnail()
    {
        Tween.Kill(Button.Node);
        // Repeats without end, so it runs until Hide or another call here kills it.
        Button.Node.MoveLocalYTo(_localThumbnailPos.Y + BobHeight, BobSeconds).Eased(Ease.SineInOut).Repeated(-1, backAndForth: true);
    }

    protected override void OnCreate()
    {
        UiSounds.Prepare(PopSound);
        _startScale = ThumbnailContainer.Scale;
        _localThumbnailPos = Button.Node.LocalPosition;
        ThumbnailContainer.Active = false;
    }

    protected override void OnStart()
    {
        _learningPathInputModel = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathInputModel>();
        // Without the check for an active container, a hidden bubble would catch taps as soon as
        // input is allowed again.
        _learningPathInputModel.AddListener(state => Collider.Enabled = state.AllowedInput && ThumbnailContainer.Active);
    }

    // Without a thumbnail the icon of the activity's kind takes its place.
    private void ShowPictures(Sprite? thumbnail, Sprite? actionIcon)
    {
        ThumbnailRenderer.Sprite = (thumbnail ?? actionIcon) is { } picture ? Rounded(picture) : null;
        // A lone icon already fills the large picture, so it gets no badge; with neither sprite
        // both renderers are emptied.
        ActionIconRenderer.Sprite = thumbnail is not null && actionIcon is not null ? Badge(actionIcon) : null;
    }

    private static Sprite Rounded(Sprite picture) => Sprite.Draw(PictureSize, PictureSize, pen =>
    {
        using var _ = pen.Inside(Outline.Box(new(0, 0, PictureSize, PictureSize), Corner.Bubble - Gap));
        pen.Sprite(picture, new(0, 0, PictureSize, PictureSize));
    });

    private static Sprite Badge(Sprite icon) => Sprite.Draw(BadgeSize, BadgeSize, pen =>
    {
        var ground = Outline.Circle(new(BadgeSize / 2), BadgeSize / 2);
        Shadow.Card.Draw(pen, ground);
        pen.Fill(ground, Palette.Paper);
        // The icon's box is 0.68 of 84, about 57, which leaves some 13 of the paper circle on
        // either side.
        pen.Sprite(icon, Rect.Around(new(BadgeSize / 2), new(BadgeSize * 0.68f)));
    });
}
