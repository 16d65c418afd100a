/*
 * Builds three places, each an unlit star with a won star as its hidden child, and lights the
 * first few of them. Land lets them fly in one by one, each with its sound, while Show sets the
 * end state at once. Both work on the same won stars. Land hides none that is already lit, so a
 * parade from none needs Show(0) or a fresh node before it.
 */
using System.Numerics;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Frame.ScoreScreen;

/// <summary>Three places for stars; those that were won land one after another.</summary>
public sealed class StarParade : UiNode
{
    /// <summary>
    /// Shorter than a landing of 350 ms: the next star sets off 100 ms before the last one is down,
    /// and Land returns 100 ms before its final star lies still.
    /// </summary>
    private const int BetweenMilliseconds = 250;
    private const float LandingSeconds = 0.35f;
    private const float HeightInAir = 1.6f;

    private static readonly (Vector2 At, float Size, float Angle)[] Places =
        [(new(-282, 0), 240, 10), (new(0, 64), 320, 0), (new(282, 0), 240, -10)];

    /// <summary>
    /// Needs an entry for each place, since Land picks the sound by the star's index.
    /// </summary>
    private static readonly string[] Sounds = [OwnEffects.FirstStar, OwnEffects.SecondStar, OwnEffects.ThirdStar];

    private readonly UiNode[] _won = new UiNode[Places.Length];

    public StarParade() : base("Stars")
    {
        for (var i = 0; i < Places.Length; i++)
        {
            var (at, size, angle) = Places[i];
            _won[i] = new UiNode($"Star {i + 1}", new StarDrawing(), new CanvasGroup()) { Size = new(size), Active = false };
            Children.Add(new UiNode("Place", new StarDrawing { IsOn = false }) { At = at, Size = new(size), Angle = angle, Children = { _won[i] } });
        }
    }

    /// <summary>How many can be seen.</summary>
    public int Lit => _won.Count(static star => star.Active);

    /// <summary>So that the first star is heard, too.</summary>
    public static void PrepareSounds()
    {
        foreach (var sound in Sounds)
        {
            UiSounds.Prepare(sound);
        }
    }

    /// <summary>As they lie after they have landed.</summary>
    public void Show(int stars)
    {
        foreach (var (i, star) in _won.Index())
        {
            // A landing still under way would go on changing the scale that is set next.
            Tween.Kill(star);
            (star.Active, star.Scale, star.Need<CanvasGroup>().Alpha) = (i < stars, Vector2.One, 1);
        }
    }

    /// <summary>Each with a higher sound than the one before.</summary>
    public async Task Land(int stars, CancellationToken ct)
    {
        foreach (var (i, star) in _won.Take(stars).Index())
        {
            star.Active = true;
            star.Scale = new(HeightInAir);
            star.ScaleTo(1, LandingSeconds).Eased(Ease.BackOut);
            var group = star.Need<CanvasGroup>();
            group.Alpha = 0;
            group.FadeTo(1, LandingSeconds / 3);
            UiSounds.Play(Sounds[i]);
            await Loop.Delay(BetweenMilliseconds, ct);
        }
    }

}
