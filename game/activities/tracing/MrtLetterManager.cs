using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ZuvudAzazova.Scripts.Engine;

/// <summary>Lets the child write one letter after the other, with the friend, the guide and the sounds that belong to it.</summary>
internal sealed class MrtLetterManager
{
    private const float StrokeDelay = 1.1f;
    private const string Finished = "sound_star_1";
    private const string Slipped = "sound_return";
    private const string Called = "sound_node_tap";

    public required KnobAnimationController Friend { get; init; }

    public required StrokeGuide Guide { get; init; }

    public required StrokeVoice Voice { get; init; }

    public event Action? ErrorMade;

    public async Task Write(LetterController letter, bool showGuides, CancellationToken ct)
    {
        (Friend.Letter, Friend.Node.Active, Voice.Letter) = (letter, true, letter);
        var completed = 0;
        letter.StrokeCompleted += () => completed++;
        letter.Advanced += Voice.Follow;
        letter.KnobHeld += Friend.PlayHeadMove;
        letter.KnobReleased += Friend.PlayIdleBreathe;
        letter.ErrorMade += () => Slip(letter);
        letter.KnobMissed += () => Call(letter);
        for (var stroke = 0; stroke < letter.Letter.Strokes.Count; stroke++)
        {
            letter.SetUpForStroke(stroke, isHeld: stroke > 0 && Pointer.IsHeld && letter.IsAtStartOf(stroke, WorldPointer));
            Guide.Show(showGuides ? letter : null);
            await Loop.Until(() => completed > stroke, ct);
            UiSounds.Play(Finished);
            Friend.PlayCelebration(isFinal: false);
            if (stroke < letter.Letter.Strokes.Count - 1)
            {
                await WaitForNextStroke(letter, stroke + 1, ct);
            }
        }

        Guide.Show(null);
        Voice.Letter = null;
    }

    private static Vector2 WorldPointer => Camera.Main.ScreenToWorld(Pointer.Position) is var point ? new(point.X, point.Y) : default;

    /// <summary>The friend may be glad for a moment. Whoever wants to go on goes on.</summary>
    private static async Task WaitForNextStroke(LetterController letter, int stroke, CancellationToken ct)
    {
        var end = Time.Now + StrokeDelay;
        await Loop.Until(() => Time.Now >= end || Pointer.WentDown || (Pointer.IsHeld && letter.IsAtStartOf(stroke, WorldPointer)), ct);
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
