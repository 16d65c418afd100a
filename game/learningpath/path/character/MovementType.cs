using System.Diagnostics.CodeAnalysis;

namespace App.LearningPath.Scripts;

/// <summary>Kept by the character's model. It always travels in a straight line.</summary>
[SuppressMessage("Naming", "CA1707", Justification = "Given names.")]
public enum MovementType
{
    LINEAR = 0,
    PARABOLIC = 1,
    SIN_WAVE = 2,
}
