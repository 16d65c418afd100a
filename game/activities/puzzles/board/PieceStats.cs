namespace App.Puzzles.Scripts.Views;

/// <summary>What became of a place for a piece on the board.</summary>
public enum PieceStats
{
    /// <summary>Nothing was made for it yet.</summary>
    Empty,
    Placed,

    /// <summary>Made for an earlier board, and hidden.</summary>
    Idle,
}
