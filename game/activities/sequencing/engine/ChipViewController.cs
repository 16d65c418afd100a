using App.Activities.Sequencing.Engine;
using App.UI.Kit;
using App.Utilities;
using Kivo.Rules;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>A tile that is dragged into slots, heard when it is touched, and goes home when it belongs nowhere.</summary>
public sealed class ChipViewController(TileLook look, bool isWord) : Component, IPointerDown
{
    private const float SlideTime = 0.5f;
    private const float HeldScale = 1.12f;

    private readonly ChipView _view = new(look, isWord);
    private Draggable _draggable = null!; // Made with the node.
    private ChipSlotController? _activeChipSlot;
    private System.Numerics.Vector3 _startPos;
    private float _scale = 1;
    private bool _isInteractable;

    public event Action<ChipViewController>? OnSoundIconHit;

    public event Action<ChipViewController>? OnBeginDrag;

    public event Action<ChipViewController>? OnEndDrag;

    public required LpSequencingBites.Tile ChipTile { get; init; }

    /// <summary>Finds the slot over which it is let go.</summary>
    public required Func<ChipViewController, ChipSlotController?> FindSlot { get; init; }

    public ChipSlotController? Slot => _activeChipSlot;

    public bool IsChipSlotted => _activeChipSlot is not null;

    public bool IsFixed => ChipTile.StartPosition >= 0;

    /// <summary>In pixels.</summary>
    public float Width => look.Width;

    public void Lay(System.Numerics.Vector3 place, float scale, LpSequencingBites.SequencingBitesType type)
    {
        (_startPos, _scale) = (place, scale);
        (Node.Position, Node.Scale) = (place, new(scale));
        _view.SetChipByBitesType(type);
        Write(ChipTile.Text);
        _view.SetLabelColor(Colour.TryParse(ChipTile.Color, out var colour) ? colour : Colour.Black);
    }

    public void Write(string text) => _view.SetLabelText(text);

    public void SetInteractable(bool interactable)
    {
        _isInteractable = interactable;
        _draggable.IsDraggable = interactable && !IsFixed;
    }

    public void SetAccentColor(Colour colour) => _view.SetChipColor(colour);

    public void OnPointerDown(PointerEvent e)
    {
        if (_isInteractable)
        {
            OnSoundIconHit?.Invoke(this);
        }
    }

    public void MoveToTargetSlot(ChipSlotController slot, bool isTriggerCallback, float duration)
    {
        slot.PlaceChip(this, isTriggerCallback, duration);
        _activeChipSlot = slot;
        _draggable.IsDraggable = false;
    }

    /// <summary>Before it slides there, so that the others can make room.</summary>
    public void Reserve(ChipSlotController slot)
    {
        _activeChipSlot = slot;
        slot.Reserve(this);
    }

    /// <summary>The machine shows where it belongs.</summary>
    public async Task SlideToTargetSlot(ChipSlotController slot, CancellationToken ct)
    {
        _view.SetDraggingView();
        slot.PlaceChip(this, isTriggerCallback: false, SlideTime);
        await Loop.Seconds(SlideTime, ct);
        _view.SetPlacedView();
    }

    /// <summary>Goes home, out of any slot.</summary>
    public void ResetChip()
    {
        LeaveSlot();
        ReturnToStart();
    }

    /// <summary>Draws the eye, and the ear: "take me".</summary>
    public void Hop() => Node.PunchPlace(new(0, 0.3f), 0.6f, vibrato: 2);

    protected override void OnCreate()
    {
        Node.Add(_view);
        _draggable = Node.Add(new Draggable { Renderer = _view.ChipRenderer });
        Node.Add(new BoxCollider { Size = new(_view.TileWidth + 0.1f, (TileLook.Height / Screen.PixelsPerUnit) + 0.1f) });
        _draggable.OnBeginDrag += BeginDrag;
        _draggable.OnEndDrag += EndDrag;
    }

    protected override void OnDestroy() => (OnSoundIconHit, OnBeginDrag, OnEndDrag) = (null, null, null);

    private void BeginDrag()
    {
        Tween.Kill(Node);
        _view.SetDraggingView();
        Node.ScaleTo(_scale * HeldScale, 0.1f);
        UiSounds.Play(OwnEffects.PickUp);
        LeaveSlot();
        OnBeginDrag?.Invoke(this);
    }

    private void EndDrag()
    {
        _view.SetPlacedView();
        Node.ScaleTo(_scale, 0.14f).Eased(Ease.BackOut);
        if (FindSlot(this) is { ContainsChip: false } slot)
        {
            _activeChipSlot = slot;
            slot.PlaceChip(this, isTriggerCallback: true, -1);
            UiSounds.Play(OwnEffects.Place);
        }
        else
        {
            ReturnToStart();
        }

        OnEndDrag?.Invoke(this);
    }

    private void LeaveSlot()
    {
        var slot = _activeChipSlot;
        _activeChipSlot = null;
        if (slot?.Chip == this)
        {
            slot.RemoveChip();
        }
    }

    private void ReturnToStart()
    {
        _view.SetDraggingView();
        UiSounds.Play(OwnEffects.Return);
        Node.MoveTo(_startPos, SlideTime).Eased(Ease.CubicInOut).OnComplete(_view.SetPlacedView);
    }
}
