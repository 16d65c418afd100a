using Zerin.Engine;
using Zerin.VideoPlayer;

namespace App.Films;

/// <summary>Shows the text of a film that is read aloud, and lights up each word as it is heard.</summary>
internal sealed class FilmCaptions : Component
{
    public required VideoPlayer Player { get; init; }

    public required UiNode Film { get; init; }

    public required UiNode Band { get; init; }

    public required LitText Text { get; init; }

    public required PlayerControls Controls { get; init; }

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
            Band.Active = true;
            Film.Inset(0, 0, 0, Band.Size.Y);
            Controls.BottomGap = Band.Size.Y;
        }
    }
}
