using Zerin.Engine;

namespace App.LearningPath.Scripts;

/// <summary>The character's first arrival after the path has opened. It comes once, and only chests wait for it.</summary>
public sealed class IntroductionEvent
{
    private Action? _onComplete;

    public bool HasFired { get; private set; }

    public void AddListener(Action onComplete)
    {
        if (HasFired)
        {
            Log.Warning("Introduction has already happened, make sure this listener gets added before!");
            return;
        }

        _onComplete += onComplete;
    }

    public void Fire()
    {
        if (HasFired)
        {
            Log.Warning("Introduction event has already been fired and is only meant to be fired once!");
            return;
        }

        HasFired = true;
        var listeners = _onComplete?.GetInvocationList() ?? [];
        _onComplete = null;
        foreach (var listener in listeners.Cast<Action>())
        {
            Tell(listener);
        }
    }

    // A chest that can't drop must not keep the others in the sky.
    private static void Tell(Action listener)
    {
        try
        {
            listener();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "Something on the path missed the character's arrival; the rest goes on.");
        }
    }
}
