namespace Zerin.AudioServices.V1.Interfaces;

/// <summary>What happens to a sound that is to play while it plays.</summary>
public enum AudioOverlapType
{
    Continue = 0,
    Restart = 1,
    Stack = 2,
    CreateNew = 3,
}
