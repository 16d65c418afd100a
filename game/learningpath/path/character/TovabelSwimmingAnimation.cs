/*
 * Plays the swimming figure's animations on whichever of its two skeletons is active. Initialize
 * has to run before anything that plays, because the skeleton fields start as null. The travel
 * mode and the environment are accepted for the shared interface but change nothing here.
 */
using Zerin.Engine;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Scripts;

/// <summary>The character under water, where nobody walks or rows.</summary>
public sealed class TovabelSwimmingAnimation : Interfaces.ITovabelAnimation
{
    private const float DiveSeconds = 2.7f;

    private Skeleton _locomotionAnim = null!; // Initialize comes first.
    private Skeleton _idleAnim = null!;

    /// <summary>
    /// Looked up at each use, so a switch of skeletons takes effect with the next animation; the
    /// idle one wins when both are active.
    /// </summary>
    private Skeleton Anim => _idleAnim.Node.Active ? _idleAnim : _locomotionAnim;

    /// <summary>
    /// The idle time is dropped, since looking around does nothing under water.
    /// </summary>
    public void Initialize(Skeleton locomotionAnim, Skeleton idleAnim, float idleTime) =>
        (_locomotionAnim, _idleAnim) = (locomotionAnim, idleAnim);

    public void Destroy() { }

    public void Move(TravelMode travelMode) => Anim.MakeCurrent(TovabelPoses.Swimming);

    public void Idle(TravelMode travelMode) => Anim.Set(0, TovabelPoses.SwimIdle, loop: true);

    public void Tap(Environment environment, Action? callBack = null) => PlayPose(TovabelPoses.SwimTap, callBack);

    public void Surprise(Action? callBack = null) => PlayPose(TovabelPoses.SwimSurprise, callBack);

    public void Cheer(Action? callBack = null) => PlayPose(TovabelPoses.SwimTap, callBack);

    public void JumpIntoVortex()
    {
        Anim.Set(0, TovabelPoses.Swimming, loop: false);
        // The figure shrinks to nothing while it swims, and nothing in this class scales it up
        // again.
        Anim.Node.ScaleTo(0, DiveSeconds).Eased(Ease.QuadIn);
    }

    public void EnableLookAround() { }

    public void DisableLookAround() { }

    private void PlayPose(string pose, Action? callBack)
    {
        var entry = Anim.Set(0, pose, loop: false);
        entry.Completed += callBack;
    }
}
