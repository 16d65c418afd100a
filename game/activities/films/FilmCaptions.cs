using App.UI.Kit;
using App.UI.Media;
using Zerin.Engine;

namespace App.Activities.Films;

/// <summary>Shows the text of a film that is read aloud, and lights up each word as it is heard.</summary>
internal sealed class FilmCaptions : Component
{
    private const float Shape = 1520 / 808f;
    private const float EdgeGap = 32;

    public required VideoPlayer Player { get; init; }

    public required UiNode Film { get; init; }

    public required UiNode Band { get; init; }

    public required LitText Text { get; init; }

    protected override void OnCreate() => Player.Started += MakeRoom;

    protected override void OnDestroy() => Player.Started -= MakeRoom;

    protected override void OnUpdate()
    {
        if (!Band.Active)
        {
            return;
        }

        // Between two texts the last one stays: a child may still be reading.
        if (Player.Captions.LastOrDefault(caption => caption.From <= Player.Time) is { } now)
        {
            Text.Show(now.Text);
            Text.Light(Player.Time < now.To ? now.Words.Count(word => word <= Player.Time) - 1 : -1);
        }
    }

    private void MakeRoom()
    {
        if (Player.Captions.Count > 0)
        {
            // Like the picture of a book, whose shape it has.
            Band.Active = true;
            var height = MathF.Min(Screen.Height - Band.Size.Y - EdgeGap, (Screen.Width - (2 * EdgeGap)) / Shape);
            (Film.Anchors, Film.Size, Film.At) = (Anchors.Top, new(height * Shape, height), new(0, -EdgeGap));
            Film.Need<Image>().CornerRadius = Corner.Card;
        }
    }
}
