using App.Utilities;
using Zerin.Engine;

namespace App.TutorialSequencer.Scripts.Components.TutorialSequenceComponents;

/// <summary>
/// A hand shows a gesture, and the child does it after it. While the child rests, the hand shows it again and again; whoever
/// is quicker than the hand needn't wait for it.
/// </summary>
public sealed class GuideSequenceComponent(GuideAction guideAction) : TutorialSequenceComponent
{
    private const string GuideHandKey = "guide_hand";
    private const int HoldMs = 750;
    private const float RestSeconds = 2.5f;

    private CancellationTokenSource? _helpingHand;
    private bool _isDone;

    /// <summary>The voice has said it: the hand comes, and the child may try.</summary>
    public event Action? OnWaitForInput;

    /// <summary>True when the child has done it, false after a drop on a wrong place.</summary>
    public event Action<bool>? OnInput;

    public GuideAction GuideAction { get; } = guideAction;

    public GuideController? GuideController { get; private set; }

    public override bool IsStartFinished => _isDone;

    public override bool IsCompleteFinished => _isDone;

    public override void OnStart(CancellationToken ct) => Loop.Forget(GuideAction switch
    {
        TapAction tap => Guide(tap, ct),
        DragAction drag => Guide(drag, ct),
        _ => throw new NotImplementedException($"There is no handler for type of {GuideAction.GetType().Name}; this is not permitted."),
    });

    /// <summary>The gesture has ended it already.</summary>
    public override void OnComplete(CancellationToken ct) { }

    private async Task Guide(TapAction tap, CancellationToken ct)
    {
        var isTapped = false;
        var listener = tap.TapObject.Add(new TapListener());
        listener.OnTap += () => isTapped = true;
        using var pointing = CancellationTokenSource.CreateLinkedTokenSource(ct);
        Loop.Forget(PointAt(tap, pointing.Token));
        await Loop.Until(() => isTapped || tap.IsDone(), ct);
        await pointing.CancelAsync();
        listener.Destroy();
        Finish();
    }

    private async Task PointAt(TapAction tap, CancellationToken ct)
    {
        await WaitForVoice(ct);
        OnWaitForInput?.Invoke();
        OnWaitForInput = null;
        if (GuideController is { } hand)
        {
            hand.Show();
            (hand.Position, hand.Rotation) = (tap.GuideEnter, tap.GuideAngle);
            await hand.MoveTo(tap.TapObject.Position + tap.Grip, ct);
            hand.PerformTapAtLocation(GuideController.Fast);
        }
    }

    private async Task Guide(DragAction drag, CancellationToken ct)
    {
        await WaitForVoice(ct);
        var draggable = drag.ObjectToDrag.Need<Draggable>();
        draggable.OnBeginDrag += HideHand;
        draggable.OnEndDrag += Judge;
        OnWaitForInput?.Invoke();
        OnWaitForInput = null;
        Loop.Forget(Demonstrate(drag, ct));

        void Judge()
        {
            if (!drag.IsValidDropSpot())
            {
                OnInput?.Invoke(false);
                Loop.Forget(Demonstrate(drag, ct));
                return;
            }

            draggable.OnBeginDrag -= HideHand;
            draggable.OnEndDrag -= Judge;
            Finish();
        }
    }

    private async Task WaitForVoice(CancellationToken ct)
    {
        GuideController = await Make<GuideController>(GuideHandKey, ct);
        GuideController?.Hide();
        await Loop.Seconds(AudioClip?.Length ?? 0, ct);
    }

    private async Task Demonstrate(DragAction drag, CancellationToken ct)
    {
        _helpingHand?.Dispose();
        _helpingHand = CancellationTokenSource.CreateLinkedTokenSource(ct);
        var helping = _helpingHand.Token;
        while (GuideController is { } hand && !_isDone)
        {
            hand.Show();
            (hand.Position, hand.Rotation) = (drag.GuideEnter, drag.GuideAngle);
            await hand.MoveTo(drag.StartLocation, helping);
            hand.PerformDragAction(drag.EndLocation, drag.ObjectToDrag, drag.GhostObjectLayer);
            await Loop.Delay(HoldMs, helping);
            await Loop.Seconds(RestSeconds, helping);
            hand.Hide();
        }
    }

    private void HideHand()
    {
        _helpingHand?.Cancel();
        GuideController?.Hide();
    }

    private void Finish()
    {
        HideHand();
        _isDone = true;
        GuideController?.Node.Destroy();
        _helpingHand?.Dispose();
        _helpingHand = null;
        OnInput?.Invoke(true);
        OnInput = null;
    }
}
