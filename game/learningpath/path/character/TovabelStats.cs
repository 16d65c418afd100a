namespace App.LearningPath.Scripts;

/// <summary>How the character travels.</summary>
/// <param name="Speed">World units a second.</param>
/// <param name="NodeTolerance">How far from a place it still counts as being there.</param>
public sealed record TovabelStats(float Speed, float NodeTolerance);
