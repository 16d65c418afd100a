namespace App.Hamster.Scripts.Core;

public readonly record struct HamsterPiecePlacedAnalyticsData(string MazeUuid, int PieceId, string PieceName, string PieceColor, int XPosition, int YPosition);
