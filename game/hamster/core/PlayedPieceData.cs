namespace App.Hamster.Scripts.Core;

/// <summary>A piece that lies on the board.</summary>
/// <param name="Locked">Can neither be taken away nor covered.</param>
public sealed record PlayedPieceData(string Color, GridPiece Piece, int X, int Y, bool Locked);
