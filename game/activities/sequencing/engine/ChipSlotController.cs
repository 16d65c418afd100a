using System.Numerics;
using App.Activities.Sequencing.Engine;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>A place in the machine for one tile, with a light above it.</summary>
public sealed class ChipSlotController(TileLook look, int slotNumber) : Component
{
    private const float Lift = 0.72f;

    private readonly SpriteRenderer _led = new() { Sprite = look.Light, Order = 14 };

    public event Action<int, LpSequencingBites.Tile>? OnChipPlaced;

    public event Action<int>? OnChipRemoved;

    public int SlotNumber => slotNumber;

    public ChipViewController? Chip { get; private set; }

    public bool ContainsChip => Chip is not null;

    public Vector3 AttachPoint => Node.Position;

    public void PlaceChip(ChipViewController chip, bool isTriggerCallback, float duration)
    {
        Chip = chip;
        if (duration > 0)
        {
            chip.Node.MoveTo(AttachPoint, duration).Eased(Ease.CubicInOut).OnComplete(Finish);
        }
        else
        {
            Finish();
        }

        void Finish()
        {
            chip.Node.Position = AttachPoint;
            if (isTriggerCallback && chip.ChipTile is { } tile)
            {
                OnChipPlaced?.Invoke(slotNumber, tile);
            }
        }
    }

    public ChipViewController? RemoveChip()
    {
        var chip = Chip;
        Chip = null;
        OnChipRemoved?.Invoke(slotNumber);
        return chip;
    }

    public void ColorSlotLight(Colour colour) => _led.Colour = colour;

    protected override void OnCreate()
    {
        Node.Add(new SpriteRenderer { Sprite = look.Slot, Order = 12 });
        Node.Children.Add(new Node("Light", _led) { LocalPosition = new(0, Lift, 0) });
        ColorSlotLight(ColorSettings.LightOff);
    }

    protected override void OnDestroy() => (OnChipPlaced, OnChipRemoved) = (null, null);
}
