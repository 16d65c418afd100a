using System.Numerics;
using App.Hamster.Core;
using App.Hamster.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>One finger takes a pipe from the shelf or the board, and lays it down. Beside the board it is put away.</summary>
internal sealed class PipeHand : Component
{
    // Above everything that lies.
    private const int HandOrder = 40;
    private const float LiftedScale = 1.12f;

    // Small fingers slip when they tap. In units.
    private const float LongestSlip = 0.2f;

    private static readonly Vector2 OverFinger = new(0, 0.35f);

    private GridPiece? _piece;
    private Vector2 _home;
    private Vector2 _touched;
    private bool _isCarried;
    private string _color = "";
    private Node? _held;

    public required HamsterBoardView Board { get; init; }

    public required PipeShelf Shelf { get; init; }

    public required HamsterBoard Model { get; init; }

    /// <summary>While the hamster runs, nobody moves a pipe, and none is carried into the next maze.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            if (!value)
            {
                LetGo();
            }
        }
    }

    /// <summary>The first pipe and its way to the hamster's door, as long as nothing lies there and none is carried: a tap carries none.</summary>
    public DragHint.Carriage? FindSuggestion()
    {
        var house = Model.PlayedPieces.First(static piece => piece.Piece.Id == GridPiece.EntranceCage);
        var (pipe, door) = (Shelf.Pieces[0], new Cell(house.X + 2, house.Y));
        if (!IsEnabled || _isCarried || Model.GetPieceAt(door) is not null)
        {
            return null;
        }

        var size = Board.Node.WorldScale * Screen.PixelsPerUnit;
        return new(PipePictures.DrawBack(pipe.Tiles[0].Connections, pipe.Colors[0]), ToScreen(Shelf.PlaceOf(pipe)), size, ToScreen(Board.PlaceOf(door)), size);
    }

    protected override void OnUpdate()
    {
        var place = Camera.Main.ScreenToWorld(Pointer.Position) is var point ? new Vector2(point.X, point.Y) : default;
        if (_piece is null)
        {
            if (IsEnabled && Pointer.WentDown && !Pointer.IsOverUi)
            {
                Take(place);
            }
        }
        else if (Pointer.IsHeld)
        {
            Carry(place);
        }
        else
        {
            Drop(place);
        }
    }

    private static Vector2 ToScreen(Vector2 place) => Camera.Main.WorldToScreen(new(place, 0));

    private void Take(Vector2 place)
    {
        if (Shelf.PipeAt(place) is { } fresh)
        {
            Hold(fresh, fresh.Colors[0], Shelf.PlaceOf(fresh), place);
        }
        else if (Board.CellAt(place) is var cell && Model.RemovePiece(cell) is { } taken)
        {
            Hold(taken.Piece, taken.Color, Board.PlaceOf(cell), place);
        }
    }

    private void Hold(GridPiece piece, string color, Vector2 home, Vector2 place)
    {
        Pointer.Keep();
        UiSounds.Play("sound_pick_up");
        (_piece, _color, _home, _touched, _isCarried) = (piece, color, home, place, false);
        _held = HamsterBoardView.MakePipe(piece, color, HandOrder);
        _held.Scale = Board.Node.WorldScale * LiftedScale;
        Node.Children.Add(_held);
        Carry(place);
    }

    private void Carry(Vector2 place)
    {
        var seen = PlaceOver(place);
        _held!.Position = new(seen, 0); // Only something that is held is carried.
        Board.HighlightTileUnderCursorIfValid(seen, _piece!.Id);
    }

    /// <summary>It lies where it is seen: above the finger, which doesn't hide it, or still at home when it was only tapped.</summary>
    private Vector2 PlaceOver(Vector2 finger)
    {
        _isCarried |= Vector2.Distance(finger, _touched) > LongestSlip;
        return _isCarried ? finger + OverFinger : _home;
    }

    private void Drop(Vector2 place)
    {
        var (piece, color, cell) = (_piece!, _color, Board.CellAt(PlaceOver(place))); // The same.
        LetGo();
        var isLaid = Model.PlacePiece(piece.Id, cell, color, overwrite: true);
        UiSounds.Play(isLaid ? "sound_place" : "sound_return");
    }

    private void LetGo()
    {
        _held?.Destroy();
        (_piece, _held, _isCarried) = (null, null, false);
        Board.RemoveHighlight();
    }
}
