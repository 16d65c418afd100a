using System.Numerics;
using App.Activities.Sequencing.Engine;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>A place in the machine for one tile, with a light above it. It is as wide as its tile, and the others make room.</summary>
public sealed class ChipSlotController(int slotNumber) : Component
{
    private const float Lift = 0.72f;
    private const float SecondsAside = 0.18f;

    private readonly SpriteRenderer _hole = new() { Order = 12 };
    private readonly SpriteRenderer _led = new() { Order = 14 };
    private bool _isChipHome;

    public event Action<int, LpSequencingBites.Tile>? OnChipPlaced;

    public event Action<int>? OnChipRemoved;

    public int SlotNumber => slotNumber;

    public ChipViewController? Chip { get; private set; }

    public bool ContainsChip => Chip is not null;

    /// <summary>Where its tile lies, also while the slot is on its way there.</summary>
    public Vector3 AttachPoint { get; private set; }

    /// <summary>Of the hole, in pixels.</summary>
    public float Width { get; private set; }

    /// <summary>Takes its tile along, unless that is still coming.</summary>
    public void Lay(Vector3 place, TileLook look, bool atOnce)
    {
        (AttachPoint, Width, _hole.Sprite, _led.Sprite) = (place, look.Width, look.Slot, look.Light);
        Move(Node);
        if (_isChipHome)
        {
            Move(Chip!.Node); // Only a tile is home.
        }

        void Move(Node node)
        {
            if (atOnce)
            {
                node.Position = place;
            }
            else if (node.Position != place)
            {
                node.MoveTo(place, SecondsAside).Eased(Ease.CubicOut);
            }
        }
    }

    /// <summary>For a tile that comes when all slots lie as they will.</summary>
    public void Reserve(ChipViewController chip) => Chip = chip;

    public void PlaceChip(ChipViewController chip, bool isTriggerCallback, float duration)
    {
        (Chip, _isChipHome) = (chip, false);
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
            _isChipHome = Chip == chip;
            if (isTriggerCallback && chip.ChipTile is { } tile)
            {
                OnChipPlaced?.Invoke(slotNumber, tile);
            }
        }
    }

    public ChipViewController? RemoveChip()
    {
        var chip = Chip;
        (Chip, _isChipHome) = (null, false);
        OnChipRemoved?.Invoke(slotNumber);
        return chip;
    }

    public void ColorSlotLight(Colour colour) => _led.Colour = colour;

    protected override void OnCreate()
    {
        Node.Add(_hole);
        Node.Children.Add(new Node("Light", _led) { LocalPosition = new(0, Lift, 0) });
        ColorSlotLight(ColorSettings.LightOff);
    }

    protected override void OnDestroy() => (OnChipPlaced, OnChipRemoved) = (null, null);
}
