using Zerin.Engine;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Tells when a named clip of an animator starts or has ended. Whatever is missing or unknown is answered with false.</summary>
public interface IAnimationService
{
    bool IsValidAnimationTrigger(Animator? animator, string triggerName);

    AnimatorState? GetAnimationClip(Animator? animator, string animationName);

    /// <summary>For the events of a clip, at any moment of it. Null without an animator or a callback.</summary>
    (int Key, Action Call)? CreateAnimationEvent(Animator? animator, Action? callback);

    bool AddAnimationStartedCallback(Animator? animator, string animationName, Action? callback);

    bool RemoveAnimationStartedCallback(Animator? animator, string animationName, Action? callback);

    bool AddAnimationCompletedCallback(Animator? animator, string animationName, Action? callback);

    bool RemoveAnimationCompletedCallback(Animator? animator, string animationName, Action? callback);
}
