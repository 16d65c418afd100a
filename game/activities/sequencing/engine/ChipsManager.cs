using System.Numerics;
using App.Activities.Sequencing.Engine;
using App.SequencingBites.Scripts.Core;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>The tiles on the belt and the slots in the machine. It tells the model what lies where.</summary>
public sealed class ChipsManager : Component
{
    private const float Gap = 0.16f;
    private const int WidthStep = 4;

    private readonly List<ChipViewController> _chips = [];
    private readonly List<ChipSlotController> _slots = [];
    private readonly Dictionary<int, TileLook> _looks = [];
    private SequencingBitesDataModel _dataModel = null!; // Initialize comes before everything else.
    private float _scale;

    public event Action<ChipViewController>? OnAnySoundIconHit;

    public event Action? OnAnyTilesBeginDrag;

    public event Action? OnAnyTilesEndDrag;

    /// <summary>A tile came into a slot or left one.</summary>
    public event Action? OnSlotsChanged;

    /// <summary>The middle of the belt.</summary>
    public required Node TilesParent { get; init; }

    /// <summary>The middle of the row of slots.</summary>
    public required Node SlotsParent { get; init; }

    /// <summary>In units.</summary>
    public required float TilesRoom { get; init; }

    public required float SlotsRoom { get; init; }

    public IReadOnlyList<ChipViewController> ChipViewControllers => _chips;

    public IReadOnlyList<ChipSlotController> ChipSlotControllers => _slots;

    /// <summary>Where the child holds a tile at the moment.</summary>
    public Vector2? HeldTile => _held is { } chip ? new(chip.Node.Position.X, chip.Node.Position.Y) : null;

    private ChipViewController? _held;

    private bool AreWords => _dataModel.BitesType == LpSequencingBites.SequencingBitesType.Word;

    public void Initialize(SequencingBitesDataModel dataModel)
    {
        _dataModel = dataModel;
        dataModel.AddListener(LockTiles);
    }

    /// <summary>Lays the tiles and slots of the round as the model has it now.</summary>
    public void SetupTilesAndSlotsForRound()
    {
        ResetAllTilesAndSlots();
        var tiles = _dataModel.GetTiles();
        var looks = tiles.Select(tile => LookOf(ChipView.WidthFor(tile.Text, AreWords))).ToArray();
        var loose = looks.Where((_, i) => tiles[i].StartPosition < 0).Select(static look => look.Width).ToArray();

        // Whatever the child puts there fits.
        var widest = looks.Select(static look => look.Width).OrderDescending().Take(_dataModel.Answer.Count);
        _scale = MathF.Min(1, MathF.Min(TilesRoom / LengthOf(loose), SlotsRoom / LengthOf(widest)));
        for (var i = 0; i < _dataModel.Answer.Count; i++)
        {
            var slot = new ChipSlotController(i);
            slot.OnChipPlaced += Place;
            slot.OnChipRemoved += Remove;
            _slots.Add(slot);
            SlotsParent.Children.Add(new Node($"Slot {i}", slot) { Scale = new(_scale) });
        }

        // Counted, not looked up: "mom" has two tiles that are equal.
        var places = new Queue<Vector3>(PlacesOf(loose));
        for (var i = 0; i < tiles.Count; i++)
        {
            var chip = new ChipViewController(looks[i], AreWords) { ChipTile = tiles[i], FindSlot = FindSlot };
            chip.OnSoundIconHit += hit => OnAnySoundIconHit?.Invoke(hit);
            chip.OnBeginDrag += BeginDrag;
            chip.OnEndDrag += EndDrag;
            _chips.Add(chip);
            TilesParent.Children.Add(new Node("Tile", chip));
            chip.Lay(TilesParent.Position + (chip.IsFixed ? default : places.Dequeue()), _scale, _dataModel.BitesType);
            if (chip.IsFixed)
            {
                chip.Reserve(_slots[tiles[i].StartPosition]);
            }
        }

        LaySlots(atOnce: true);
        foreach (var chip in _chips.Where(static chip => chip.IsFixed))
        {
            chip.MoveToTargetSlot(_slots[chip.ChipTile.StartPosition], true, -1);
        }
    }

    /// <summary>Writes each tile as it is written in this place, now that the answer is read.</summary>
    public void WriteAnswer() => _slots.ForEach(slot => slot.Chip?.Write(_dataModel.Answer[slot.SlotNumber]));

    /// <summary>Of the tiles in the slots. What lies beside them is no part of the answer.</summary>
    public void ApplyAccentColorToAnswer(Colour colour) => _slots.ForEach(slot => slot.Chip?.SetAccentColor(colour));

    /// <summary>A loose tile that belongs into this slot, first of all the one that is written so.</summary>
    public ChipViewController? FindLoose(int slot) =>
        _chips.Where(chip => !chip.IsChipSlotted && _dataModel.Fits(chip.ChipTile, slot)).MaxBy(chip => chip.ChipTile.Text == _dataModel.Answer[slot]);

    /// <summary>A loose tile and the first empty slot that it belongs into.</summary>
    public (ChipViewController Chip, ChipSlotController Slot)? FindSuggestion()
    {
        foreach (var slot in _slots.Where(static slot => !slot.ContainsChip))
        {
            if (FindLoose(slot.SlotNumber) is { } chip)
            {
                return (chip, slot);
            }
        }

        return null;
    }

    /// <summary>Shows the answer. What belongs nowhere stays where it is.</summary>
    public Task SlideAllTilesToRightPositions(Colour colour, CancellationToken ct)
    {
        var slides = new List<(ChipViewController Chip, ChipSlotController Slot)>();
        while (FindSuggestion() is { } next)
        {
            slides.Add(next);
            next.Chip.Reserve(next.Slot);
            next.Slot.ColorSlotLight(colour);
        }

        LaySlots();
        return Task.WhenAll(slides.Select(slide => slide.Chip.SlideToTargetSlot(slide.Slot, ct)));
    }

    protected override void OnDestroy()
    {
        _dataModel?.RemoveListener(LockTiles);
        (OnAnySoundIconHit, OnAnyTilesBeginDrag, OnAnyTilesEndDrag, OnSlotsChanged) = (null, null, null, null);
    }

    private static float LengthOf(IEnumerable<float> widths) => widths.Sum(static width => (width / Screen.PixelsPerUnit) + Gap);

    /// <summary>A slot is as wide as the tile in it. The empty ones share what is left, so that none tells which word belongs there.</summary>
    private void LaySlots(bool atOnce = false)
    {
        var loose = _chips.Where(static chip => !chip.IsChipSlotted).Select(static chip => chip.Width).DefaultIfEmpty(TileLook.Height).Average();
        var looks = _slots.Select(slot => LookOf(slot.Chip?.Width ?? loose)).ToArray();
        foreach (var (slot, look, place) in _slots.Zip(looks, PlacesOf(looks.Select(static look => look.Width))))
        {
            slot.Lay(SlotsParent.Position + place, look, atOnce);
        }
    }

    /// <summary>Of things of these widths, side by side, from the middle of them all.</summary>
    private IEnumerable<Vector3> PlacesOf(IEnumerable<float> widths)
    {
        var all = widths.ToArray();
        var left = -LengthOf(all) / 2;
        foreach (var width in all)
        {
            var length = LengthOf([width]);
            yield return new Vector3((left + (length / 2)) * _scale, 0, 0);
            left += length;
        }
    }

    private TileLook LookOf(float width)
    {
        var key = (int)MathF.Ceiling(width / WidthStep) * WidthStep;
        return _looks.TryGetValue(key, out var known) ? known : _looks[key] = new TileLook(key);
    }

    private void ResetAllTilesAndSlots()
    {
        _chips.ForEach(static chip => chip.Node.Destroy());
        _slots.ForEach(static slot => slot.Node.Destroy());
        _chips.Clear();
        _slots.Clear();
        _held = null;
    }

    private void LockTiles(SequencingBitesData data)
    {
        var isOpen = data.CurrentGameState is not (SequencingBitesGameState.PlayingTargetWord or SequencingBitesGameState.GivingFeedback);
        _chips.ForEach(chip => chip.SetInteractable(isOpen));
    }

    /// <summary>The nearest one that the tile touches.</summary>
    private ChipSlotController? FindSlot(ChipViewController chip)
    {
        var pixel = _scale / Screen.PixelsPerUnit;
        return _slots
            .Select(slot => (Slot: slot, Way: Vector3.Abs(slot.Node.Position - chip.Node.Position)))
            .Where(near => near.Way.X < (near.Slot.Width + chip.Width) / 2 * pixel && near.Way.Y < TileLook.Height * pixel)
            .OrderBy(static near => near.Way.Length())
            .Select(static near => near.Slot)
            .FirstOrDefault();
    }

    private void BeginDrag(ChipViewController chip)
    {
        _held = chip;
        OnAnyTilesBeginDrag?.Invoke();
    }

    private void EndDrag(ChipViewController chip)
    {
        _held = null;
        OnAnyTilesEndDrag?.Invoke();
    }

    private void Place(int slot, LpSequencingBites.Tile tile)
    {
        _dataModel.UpdateTargetSlotResult(slot, tile);
        LaySlots();
        _slots[slot].ColorSlotLight(ColorSettings.HighlightedChipColor);
        OnSlotsChanged?.Invoke();
    }

    private void Remove(int slot)
    {
        _dataModel.UpdateTargetSlotResult(slot, null);
        LaySlots();
        _slots[slot].ColorSlotLight(ColorSettings.LightOff);
        OnSlotsChanged?.Invoke();
    }
}
