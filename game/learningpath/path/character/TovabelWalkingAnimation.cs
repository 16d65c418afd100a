/*
 * Plays the land and boat animations on whichever of two skeletons is active, and runs a timed
 * loop that makes an idle character look around. Initialize has to come first, as it supplies the
 * skeletons and the waiting time. EnableLookAround starts the loop, and DisableLookAround or
 * Destroy ends it by making its run number out of date. Poses are played once on track 0 and
 * report back through the entry's Completed event.
 */
using Zerin.Engine;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Scripts;

/// <summary>The character on land and in boats.</summary>
public sealed class TovabelWalkingAnimation : Interfaces.ITovabelAnimation
{
    /// <summary>
    /// What a tap plays in each environment. Several share a pose, such as Japan and Vietnam; an
    /// environment without an entry gets no pose.
    /// </summary>
    private static readonly Dictionary<Environment, string> Poses = new()
    {
        [Environment.Japan] = TovabelPoses.HappyDance,
        [Environment.GrandCanyon] = TovabelPoses.Apple,
        [Environment.Egypt] = TovabelPoses.MiniFan,
        [Environment.Scotland] = TovabelPoses.HoldingBelly,
        [Environment.Africa] = TovabelPoses.Binoculars,
        [Environment.RedwoodForest] = TovabelPoses.BackFlip,
        [Environment.MachuPicchu] = TovabelPoses.Compass,
        [Environment.Venice] = TovabelPoses.SelfieStick,
        [Environment.TajMahal] = TovabelPoses.WaterBottle,
        [Environment.Mexico] = TovabelPoses.HandStand,
        [Environment.France] = TovabelPoses.Camera,
        [Environment.Alaska] = TovabelPoses.WavingHello,
        [Environment.Amazon] = TovabelPoses.Tickled,
        [Environment.Hawaii] = TovabelPoses.SunGlasses,
        [Environment.Canada] = TovabelPoses.Map,
        [Environment.Greece] = TovabelPoses.PartyHat,
        [Environment.GalapagosIslands] = TovabelPoses.Stretching,
        [Environment.London] = TovabelPoses.CombingHair,
        [Environment.Spain] = TovabelPoses.FlossDance,
        [Environment.Vietnam] = TovabelPoses.HappyDance,
        [Environment.Argentina] = TovabelPoses.Stretching,
        [Environment.Sydney] = TovabelPoses.FlossDance,
        [Environment.Ireland] = TovabelPoses.CombingHair,
        [Environment.LosAngeles] = TovabelPoses.SelfieStick,
        [Environment.CostaRica] = TovabelPoses.Compass,
        [Environment.Namibia] = TovabelPoses.WaterBottle,
        [Environment.SriLanka] = TovabelPoses.WavingHello,
        [Environment.Switzerland] = TovabelPoses.BackFlip,
        [Environment.Madagascar] = TovabelPoses.SunGlasses,
    };

    private Skeleton _locomotionAnim = null!; // Initialize comes first.
    private Skeleton _idleAnim = null!;
    private float _idleTimeInSecondsForLookAround;

    // Grows with each change, which ends the flow that is under way.
    private int _lookAroundRun;
    /// <summary>
    /// Keeps a second EnableLookAround from starting another loop beside the first.
    /// </summary>
    private bool _looksAround;

    /// <summary>
    /// Worked out at each use, so the look-around loop also follows a switch of skeletons made
    /// while it waited.
    /// </summary>
    private Skeleton Anim => _idleAnim.Node.Active ? _idleAnim : _locomotionAnim;

    public void Initialize(Skeleton locomotionAnim, Skeleton idleAnim, float idleTime) =>
        (_locomotionAnim, _idleAnim, _idleTimeInSecondsForLookAround) = (locomotionAnim, idleAnim, idleTime);

    /// <summary>
    /// Without this the loop would go on using the skeletons after the character is gone.
    /// </summary>
    public void Destroy() => DisableLookAround();

    public void Move(TravelMode travelMode)
    {
        if (travelMode == TravelMode.BoatFaring)
        {
            Anim.Set(0, TovabelPoses.PaddleRowing, loop: true);
        }
        else
        {
            // Taken for ScubaDiving as well as Walking, since only BoatFaring is told apart.
            Anim.MakeCurrent(TovabelPoses.Walking);
        }
    }

    public void Idle(TravelMode travelMode) =>
        Anim.Set(0, travelMode == TravelMode.BoatFaring ? TovabelPoses.PaddleIdle : TovabelPoses.IdleBreathing, loop: true);

    public void Tap(Environment environment, Action? callBack = null)
    {
        if (Poses.TryGetValue(environment, out var pose))
        {
            PlayPose(pose, callBack);
        }
        else
        {
            // With no pose to wait for, the callback runs at once, so a caller that continues from
            // it isn't left hanging.
            callBack?.Invoke();
        }
    }

    public void Surprise(Action? callBack = null) => PlayPose(TovabelPoses.Surprised, callBack);

    /// <summary>
    /// Two jumps in a row: the second starts when the first completes, and only the second carries
    /// the caller's callback.
    /// </summary>
    public void Cheer(Action? callBack = null) => PlayPose(TovabelPoses.VictoryJump, () => PlayPose(TovabelPoses.VictoryJump, callBack));

    public void JumpIntoVortex() => Anim.Set(0, TovabelPoses.VortexIn, loop: false);

    public void EnableLookAround()
    {
        if (!_looksAround)
        {
            _looksAround = true;
            // The number is raised before the loop receives it, so the new loop holds the current
            // one and any earlier loop an old one.
            Loop.Forget(LookAround(++_lookAroundRun));
        }
    }

    public void DisableLookAround()
    {
        _looksAround = false;
        // The waiting loop isn't woken; it finds the changed number when its wait is over. Say
        // loop 1 is waiting: disabling makes the number 2, enabling again starts loop 3, and loop
        // 1 then sees 3 and returns. The flag alone would be true again by then, and both loops
        // would run on.
        _lookAroundRun++;
    }

    private async Task LookAround(int run)
    {
        while (true)
        {
            // The wait comes first, so the first look happens one full idle time after enabling.
            await Loop.Seconds(_idleTimeInSecondsForLookAround, Application.RunToken);
            // Has to follow the wait, because the change can come at any moment during it.
            if (run != _lookAroundRun)
            {
                return;
            }

            Anim.Set(0, TovabelPoses.IdleLookAround, loop: false);
            // Queued behind the look, so the figure goes back to breathing instead of stopping at
            // the end of a single play.
            Anim.Add(0, TovabelPoses.IdleBreathing, loop: true);
        }
    }

    private void PlayPose(string pose, Action? callBack)
    {
        // Replaces what track 0 was playing, and nothing here returns to idling afterwards; that
        // is left to the callback or the caller.
        var entry = Anim.Set(0, pose, loop: false);
        entry.Completed += callBack;
    }
}
