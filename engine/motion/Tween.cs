namespace Zerin.Engine;

/// <summary>
/// A movement of one value over game time. It begins in the step that makes it, reads its start value then, and goes
/// on while its node is inactive. A new movement of the same property takes over from the old one.
/// </summary>
public class Tween
{
    private readonly TaskCompletionSource _ended = new();

    internal Tween() { }

    /// <summary>Ends in every case: completed, killed, replaced, target gone.</summary>
    public Task Ended => _ended.Task;
    public bool IsRunning => !_ended.Task.IsCompleted;

    /// <summary>Moves any value. Two movements of the same target and name replace each other.</summary>
    public static Tween Value(
        object target, string name, Func<float> read, Action<float> write, float to, float seconds) =>
        throw new NotImplementedException();

    public static void Kill(object target) => throw new NotImplementedException();

    public Tween Eased(Ease ease, float overshoot = 1.7f) => throw new NotImplementedException();

    public Tween After(float seconds) => throw new NotImplementedException();

    /// <summary>-1 repeats for ever.</summary>
    public Tween Repeated(int times, bool backAndForth = false) => throw new NotImplementedException();

    public Tween OnStart(Action action) => throw new NotImplementedException();

    /// <summary>Not called for a movement that was killed or replaced.</summary>
    public Tween OnComplete(Action action) => throw new NotImplementedException();

    public Tween In(TweenGroup group) => throw new NotImplementedException();

    /// <summary>Stops it where it is.</summary>
    public void Kill() => throw new NotImplementedException();

    public void Pause() => throw new NotImplementedException();

    public void Resume() => throw new NotImplementedException();
}
