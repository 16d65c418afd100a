using App.Activities.Frame.Celebration;
using App.UI.Audio;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Colouring;

/// <summary>A finished picture comes to the front and is admired before the stars come.</summary>
internal static class Exhibition
{
    private const float GrowSeconds = 0.5f;
    private const float LookSeconds = 1.6f;
    private const float Grown = 1.06f;

    private static readonly string[] Praise = [OwnMedia.Wonderful, OwnMedia.GreatJob, OwnMedia.WellDone];

    /// <param name="picture">With its easel.</param>
    /// <param name="controls">Step aside meanwhile.</param>
    /// <param name="ct">Ends with the activity.</param>
    public static async Task Open(Node picture, CanvasGroup controls, CancellationToken ct)
    {
        var (place, scale) = (picture.Position, picture.Scale);
        var confetti = new UiNode("Exhibition", new Canvas { SortingLayer = Layers.Hud }) { Children = { Confetti.Rain() } };
        confetti.SetParent(null);
        controls.FadeTo(0, GrowSeconds);
        picture.MoveTo(place with { X = 0 }, GrowSeconds).Eased(Ease.CubicInOut);
        await picture.ScaleTo(scale * Grown, GrowSeconds).Eased(Ease.BackOut).Ended.WaitAsync(ct);
        UiSounds.Play(OwnEffects.Cheer);
        await Narrator.Say(Variety.OneOf(Praise)!, Speakers.Kivo, ct); // There are three.
        await Loop.Seconds(LookSeconds, ct);
        confetti.Destroy();
        (picture.Position, picture.Scale) = (place, scale);
        controls.Alpha = 1;
    }
}
