namespace Zerin.Engine;

/// <summary>Movements one after another and beside each other, as one.</summary>
public sealed class Sequence : Tween
{
    public Sequence Append(Tween tween) => throw new NotImplementedException();

    /// <summary>Starts it together with the one appended last.</summary>
    public Sequence Join(Tween tween) => throw new NotImplementedException();

    public Sequence Insert(float atSeconds, Tween tween) => throw new NotImplementedException();

    public Sequence Wait(float seconds) => throw new NotImplementedException();

    public Sequence Call(Action action) => throw new NotImplementedException();

    public void Restart() => throw new NotImplementedException();
}
