namespace Zerin.Engine;

/// <summary>Movements that are stopped and resumed together.</summary>
public sealed class TweenGroup
{
    public void PauseAll() => throw new NotImplementedException();

    /// <summary>Gives the number of movements that went on.</summary>
    public int ResumeAll() => throw new NotImplementedException();

    public void KillAll() => throw new NotImplementedException();
}
