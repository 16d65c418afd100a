using System.Numerics;
using App.Activities.Tracing;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.ZuvudAzazova.Scripts.Engine;

/// <summary>Lets the child write one letter after the other, with the friend, the guide and the sounds that belong to it.</summary>
internal sealed class MrtLetterManager
{
    private const float StrokeDelay = 1.1f;

    // Units, from where the last stroke ended.
    private const float MinimumDistanceDragged = 0.8f;

    private const string Finished = OwnEffects.FirstStar;
    private const string Slipped = OwnEffects.Return;
    private const string Called = OwnEffects.Call;

    public required KnobAnimationController Friend { get; init; }

    public required StrokeGuide Guide { get; init; }

    public required StrokeVoice Voice { get; init; }

    public event Action? ErrorMade;

    public async Task Write(LetterController letter, bool showGuides, CancellationToken ct)
    {
        (Friend.Letter, Friend.Node.Active, Friend.CanBeTaken, Voice.Letter) = (letter, true, true, letter);
        var (completed, isHeld) = (0, false);
        letter.StrokeCompleted += () => completed++;
        letter.Advanced += Voice.Follow;
        letter.KnobHeld += Friend.PlayHeadMove;
        letter.KnobReleased += Friend.PlayIdleBreathe;
        letter.ErrorMade += () => Slip(letter);
        letter.KnobMissed += () => Call(letter);
        for (var stroke = 0; stroke < letter.Letter.Strokes.Count; stroke++)
        {
            letter.SetUpForStroke(stroke, isHeld);
            Guide.Show(showGuides ? letter : null);
            await Loop.Until(() => completed > stroke, ct);
            Guide.Show(null);
            UiSounds.Play(Finished);
            Friend.PlayCelebration(isFinal: false);
            if (stroke < letter.Letter.Strokes.Count - 1)
            {
                isHeld = await WaitForNextStroke(letter, stroke + 1, ct);
            }
        }

        Friend.CanBeTaken = false;
        Voice.Letter = null;
    }

    private static Vector2 WorldPointer => Camera.Main.ScreenToWorld(Pointer.Position) is var point ? new(point.X, point.Y) : default;

    /// <summary>
    /// The friend may be glad for a moment. Whoever wants to go on goes on: with another touch, or by drawing on past the
    /// start of the next stroke. True when the finger has taken the friend along.
    /// </summary>
    private static async Task<bool> WaitForNextStroke(LetterController letter, int stroke, CancellationToken ct)
    {
        var (end, from, closest) = (Time.Now + StrokeDelay, WorldPointer, float.MaxValue);
        var (isDown, isHeld) = (true, false);
        await Loop.Until(
            () =>
            {
                var distance = letter.DistanceToStart(stroke, WorldPointer);
                closest = MathF.Min(closest, distance);
                isDown &= Pointer.IsHeld;
                var hasGoneOn = isDown && distance > closest && Vector2.Distance(WorldPointer, from) > MinimumDistanceDragged;
                isHeld = (hasGoneOn && LetterController.TakesKnob(closest, isTouch: false)) || (Pointer.WentDown && LetterController.TakesKnob(distance, isTouch: true));
                return isHeld || Pointer.WentDown || Time.Now >= end;
            },
            ct);
        return isHeld;
    }

    /// <summary>Whoever lost the way is shown it, also where one writes without help.</summary>
    private void Slip(LetterController letter)
    {
        UiSounds.Play(Slipped);
        Friend.PlayErrorState();
        Guide.Show(letter);
        ErrorMade?.Invoke();
    }

    private void Call(LetterController letter)
    {
        UiSounds.Play(Called);
        Friend.Call();
        Guide.Show(letter);
    }
}
