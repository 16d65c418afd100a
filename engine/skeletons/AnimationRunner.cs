namespace Zerin.Engine;

/// <summary>Moves animators and skeletons on, once a step, after everything that may start one.</summary>
internal sealed class AnimationRunner
{
    private readonly List<IAnimated?> _all = [];

    public void Add(IAnimated animated) => _all.Add(animated);

    public void Remove(IAnimated animated)
    {
        // The place is kept until the end of the step, which may be going through the list right now.
        var place = _all.IndexOf(animated);
        if (place >= 0)
        {
            _all[place] = null;
        }
    }

    public void Step(float seconds)
    {
        for (var i = 0; i < _all.Count; i++)
        {
            if (_all[i] is { } animated)
            {
                Guard.Run(static move => move.Animated.Step(move.Seconds), (Animated: animated, Seconds: seconds), "an animation");
            }
        }

        _all.RemoveAll(static animated => animated is null);
    }
}
