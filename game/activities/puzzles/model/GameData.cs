namespace App.Puzzles.Scripts.Gameplay;

/// <param name="DifficultyLevel">Chooses one of the thresholds.</param>
/// <param name="DropThresholds">How near to its place a piece has to be dropped, in pixels of the screen.</param>
public sealed record GameData(int DifficultyLevel, float[] DropThresholds);
