using Zerin.Engine;
using Zerin.UIServices.V1.Components;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

/// <summary>
/// Puts events into the clips themselves, at their start or at their end. They stay there until they are removed; who no
/// longer listens is not called.
/// </summary>
public sealed class AnimationService : IAnimationService
{
    private const float Start = 0;
    private const float End = 1;

    // By the key of its callback, as two events of a clip can't be told apart otherwise.
    private readonly Dictionary<(AnimatorState Clip, float At, int Key), (float At, Action Call)> _events = [];

    public bool IsValidAnimationTrigger(Animator? animator, string triggerName) =>
        animator?.States.Any(state => state.Triggers.Any(trigger => trigger.Trigger == triggerName)) ?? false;

    public AnimatorState? GetAnimationClip(Animator? animator, string animationName) =>
        animationName.Length == 0 ? null : animator?.States.FirstOrDefault(state => state.Name == animationName);

    public (int Key, Action Call)? CreateAnimationEvent(Animator? animator, Action? callback)
    {
        if (animator is null || callback is null)
        {
            return null;
        }

        var listener = animator.Node.Get<AnimationEventListener>() ?? animator.Node.Add<AnimationEventListener>();
        var key = listener.AddCallback(callback);
        return (key, () => listener.OnEvent(key));
    }

    public bool AddAnimationStartedCallback(Animator? animator, string animationName, Action? callback) => Add(animator, animationName, callback, Start);

    public bool RemoveAnimationStartedCallback(Animator? animator, string animationName, Action? callback) => Remove(animator, animationName, callback, Start);

    public bool AddAnimationCompletedCallback(Animator? animator, string animationName, Action? callback) => Add(animator, animationName, callback, End);

    public bool RemoveAnimationCompletedCallback(Animator? animator, string animationName, Action? callback) => Remove(animator, animationName, callback, End);

    private bool Add(Animator? animator, string animationName, Action? callback, float at)
    {
        if (GetAnimationClip(animator, animationName) is not { } clip || CreateAnimationEvent(animator, callback) is not var (key, call))
        {
            return false;
        }

        _events[(clip, at, key)] = (at, call);
        clip.Events = [.. clip.Events, (at, call)];
        return true;
    }

    private bool Remove(Animator? animator, string animationName, Action? callback, float at)
    {
        if (animator?.Node.Get<AnimationEventListener>() is not { } listener || listener.RemoveCallback(callback) is var key && key == AnimationEventListener.Unknown)
        {
            return false;
        }

        if (GetAnimationClip(animator, animationName) is { } clip && _events.Remove((clip, at, key), out var call))
        {
            clip.Events = [.. clip.Events.Where(other => other != call)];
        }

        return true;
    }
}
