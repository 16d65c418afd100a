using App.TutorialSequencer.Scripts.Components;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine.Tutorial;

/// <summary>The machine takes some tiles by itself.</summary>
public sealed class FillMachineTutorialComponent(IEnumerable<ChipViewController> chips) : TutorialSequenceComponent
{
    private const float MoveToSlotDuration = 0.75f;
    private const int LengthMs = 1000;

    private readonly List<(ChipViewController Chip, ChipSlotController? Slot)> _chipsToSlots = [.. chips.Select(static chip => (chip, (ChipSlotController?)null))];
    private bool _isDone;

    public override bool IsStartFinished => _isDone;

    public override bool IsCompleteFinished => _isDone;

    public override void OnStart(CancellationToken ct)
    {
        foreach (var (chip, slot) in _chipsToSlots)
        {
            if (slot is not null)
            {
                chip.MoveToTargetSlot(slot, true, MoveToSlotDuration);
            }
        }

        Loop.Forget(Wait(ct));
    }

    public override void OnComplete(CancellationToken ct) { }

    public void UpdateSlotAtIndex(int index, ChipSlotController slot)
    {
        if (index >= _chipsToSlots.Count)
        {
            Log.Error($"There was no chip corresponding to the index of {index}!");
            return;
        }

        _chipsToSlots[index] = (_chipsToSlots[index].Chip, slot);
    }

    private async Task Wait(CancellationToken ct)
    {
        await Loop.Delay(LengthMs, ct);
        _isDone = true;
    }
}
