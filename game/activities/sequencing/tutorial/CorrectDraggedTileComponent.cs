using App.TutorialSequencer.Scripts.Components;

namespace App.SequencingBites.Scripts.Engine.Tutorial;

/// <summary>Makes a tile stay where the child was shown to put it.</summary>
public sealed class CorrectDraggedTileComponent(ChipViewController chip) : TutorialSequenceComponent
{
    private bool _isDone;

    public override bool IsStartFinished => true;

    public override bool IsCompleteFinished => _isDone;

    public ChipSlotController? Slot { get; set; }

    public override void OnStart(CancellationToken ct) { }

    public override void OnComplete(CancellationToken ct)
    {
        if (Slot is { } slot)
        {
            chip.MoveToTargetSlot(slot, true, -1);
        }

        _isDone = true;
    }
}
