using System.Numerics;
using App.Activities.Sequencing.Engine;
using App.SequencingBites.Scripts.Core;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>The tiles on the belt and the slots in the machine. It tells the model what lies where.</summary>
public sealed class ChipsManager : Component
{
    private const float Gap = 0.16f;
    private const float LetterWidth = 136;
    private const float WordWidth = 212;

    private readonly List<ChipViewController> _chips = [];
    private readonly List<ChipSlotController> _slots = [];
    private SequencingBitesDataModel _dataModel = null!; // Initialize comes before everything else.
    private TileLook _look = null!; // The same.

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

    public void Initialize(SequencingBitesDataModel dataModel)
    {
        _dataModel = dataModel;
        _look = new TileLook(dataModel.BitesType == LpSequencingBites.SequencingBitesType.Word
            ? dataModel.Rounds.SelectMany(static round => round.CorrectAnswer).Max(static word => MathF.Max(WordWidth, ChipView.WidthFor(word)))
            : LetterWidth);
        dataModel.AddListener(LockTiles);
    }

    /// <summary>Lays the tiles and slots of the round as the model has it now.</summary>
    public void SetupTilesAndSlotsForRound()
    {
        ResetAllTilesAndSlots();
        var tiles = _dataModel.GetTiles();
        var scale = MathF.Min(ScaleFor(tiles.Count(static tile => tile.StartPosition < 0), TilesRoom), ScaleFor(_dataModel.Answer.Count, SlotsRoom));
        for (var i = 0; i < _dataModel.Answer.Count; i++)
        {
            var slot = new ChipSlotController(_look, i);
            slot.OnChipPlaced += Place;
            slot.OnChipRemoved += Remove;
            _slots.Add(slot);
            SlotsParent.Children.Add(new Node($"Slot {i}", slot) { LocalPosition = CalculatePosition(i, _dataModel.Answer.Count, scale), Scale = new(scale) });
        }

        // Counted, not looked up: "mom" has two tiles that are equal.
        var (loose, looseCount) = (0, tiles.Count(static tile => tile.StartPosition < 0));
        for (var i = 0; i < tiles.Count; i++)
        {
            var chip = new ChipViewController(_look) { ChipTile = tiles[i], FindSlot = FindSlot };
            chip.OnSoundIconHit += hit => OnAnySoundIconHit?.Invoke(hit);
            chip.OnBeginDrag += BeginDrag;
            chip.OnEndDrag += EndDrag;
            _chips.Add(chip);
            TilesParent.Children.Add(new Node("Tile", chip));
            chip.Lay(TilesParent.Position + CalculatePosition(loose, looseCount, scale), scale, _dataModel.BitesType);
            if (chip.IsFixed)
            {
                chip.MoveToTargetSlot(_slots[tiles[i].StartPosition], true, -1);
            }
            else
            {
                loose++;
            }
        }
    }

    public void ApplyAccentColorToAllChips(Colour colour) => _chips.ForEach(chip => chip.SetAccentColor(colour));

    /// <summary>A loose tile with that text.</summary>
    public ChipViewController? FindLoose(string text) => _chips.Find(chip => !chip.IsChipSlotted && chip.ChipTile.Text == text);

    /// <summary>A loose tile and the first empty slot that it belongs into.</summary>
    public (ChipViewController Chip, ChipSlotController Slot)? FindSuggestion()
    {
        foreach (var slot in _slots.Where(static slot => !slot.ContainsChip))
        {
            if (FindLoose(_dataModel.Answer[slot.SlotNumber]) is { } chip)
            {
                return (chip, slot);
            }
        }

        return null;
    }

    /// <summary>Shows the answer. What belongs nowhere stays where it is.</summary>
    public Task SlideAllTilesToRightPositions(Colour colour, CancellationToken ct)
    {
        var slides = new List<Task>();
        while (FindSuggestion() is { } next)
        {
            slides.Add(next.Chip.SlideToTargetSlot(next.Slot, ct));
            next.Slot.ColorSlotLight(colour);
        }

        return Task.WhenAll(slides);
    }

    protected override void OnDestroy()
    {
        _dataModel?.RemoveListener(LockTiles);
        (OnAnySoundIconHit, OnAnyTilesBeginDrag, OnAnyTilesEndDrag, OnSlotsChanged) = (null, null, null, null);
    }

    private float ScaleFor(int count, float room) => MathF.Min(1, room / (count * ((_look.Width / Screen.PixelsPerUnit) + Gap)));

    private Vector3 CalculatePosition(int index, int count, float scale) =>
        new((index - ((count / 2f) - 0.5f)) * scale * ((_look.Width / Screen.PixelsPerUnit) + Gap), 0, 0);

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
        var reach = new Vector2(_look.Width, TileLook.Height) / Screen.PixelsPerUnit * _slots[0].Node.Scale;
        return _slots
            .Select(slot => (Slot: slot, Way: Vector3.Abs(slot.Node.Position - chip.Node.Position)))
            .Where(near => near.Way.X < reach.X && near.Way.Y < reach.Y)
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
        _slots[slot].ColorSlotLight(ColorSettings.HighlightedChipColor);
        OnSlotsChanged?.Invoke();
    }

    private void Remove(int slot)
    {
        _dataModel.UpdateTargetSlotResult(slot, null);
        _slots[slot].ColorSlotLight(ColorSettings.LightOff);
        OnSlotsChanged?.Invoke();
    }
}
