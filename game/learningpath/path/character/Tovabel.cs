/*
 * Shows the companion's movement and state, while the path decides where it goes. Public calls
 * such as MoveRight, PlayIdle or Cheer go through ChangeState, which picks the visible skeleton
 * and records the state in TovabelModel, and through the ITovabelAnimation of the current package,
 * which plays the motion. Walking and swimming are separate packages; the boat is a travel mode of
 * the model, and its listener shows or hides BoatPivot. OnStart must have run before the other
 * calls, since it finds the model and fills the map. JumpIntoVortex ends the visit and leads to
 * the next unit.
 */
using System.Numerics;
using App.LearningPath.Scripts.Core;
using App.LearningPath.Scripts.Interfaces;
using App.Loading;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;
using static App.LearningPath.Scripts.TovabelAnimationState;

namespace App.LearningPath.Scripts;

/// <summary>
/// The child's companion on the path. The path moves it from place to place; it shows how: on foot, in a boat, swimming,
/// and at last jumping into the portal.
/// </summary>
public sealed class Tovabel : Component, IPointerClick
{
    private const float LeapSeconds = 1;

    // The portal whirls it away before the next world opens.
    private const int WhirlMs = 2000;
    private const string JumpSound = "sound_portal_jump";
    private const string StepSound = "sound_step";
    private const string BoatSound = "sound_splash";

    /// <summary>
    /// Filled in OnStart. Each type may occur only once among the packages, as Add throws on a
    /// second one.
    /// </summary>
    private readonly Dictionary<TovabelType, TovabelAnimationPackage> _animationMap = [];
    private TovabelAnimationPackage? _currentAnimationPackage;
    private LearningPathGame _game = null!; // OnStart finds these three before the first use.
    private TovabelModel _tovModel = null!;
    private LearningPathInputModel _learningPathInputModel = null!;
    private LearningPathAssets _assets = null!;

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    /// <summary>The first one decides how it begins.</summary>
    public required IReadOnlyList<TovabelAnimationPackage> AnimationPackages { get; init; }

    /// <summary>Carries the boat; it turns with the way.</summary>
    public required Node BoatPivot { get; set; }

    /// <summary>On its way out of this world.</summary>
    internal bool IsJumping => _tovModel?.CurrentState == VortexIn;

    /// <summary>
    /// The skeleton now on view. Look turns only this one, so the hidden one may still face the
    /// other way.
    /// </summary>
    public Skeleton Anim => Package.IdleAnim.Node.Active ? Package.IdleAnim : Package.LocomotionAnim;

    /// <summary>
    /// Falls back to the first package until OnStart has chosen one.
    /// </summary>
    private TovabelAnimationPackage Package => _currentAnimationPackage ?? AnimationPackages[0];

    private ITovabelAnimation Animation => Package.AnimationState;

    /// <summary>Called in every step of a trip.</summary>
    public void MoveRight() => Move(WalkingRight, BoatRight, 1);

    /// <summary>Called in every step of a trip.</summary>
    public void MoveLeft() => Move(WalkingLeft, BoatLeft, -1);

    /// <summary>
    /// Also the callback after a tap, a surprise or a cheer. One that comes late, during the leap,
    /// must not pull the character out of it.
    /// </summary>
    public void PlayIdle()
    {
        if (_tovModel.CurrentState == VortexIn)
        {
            return;
        }

        ChangeState(IsInBoat ? BoatIdle : Idle);
        Animation.Idle(_tovModel.CurrentTravelMode);
    }

    public void StopOnActivity() => PlayIdle();

    public void PlaySurpriseAnimation() => Animation.Surprise(PlayIdle);

    /// <summary>Is surprised first, and then as glad as the child.</summary>
    public void Cheer() => Animation.Surprise(() => Animation.Cheer(PlayIdle));

    /// <summary>Leaves the unit: the next one opens when it is gone.</summary>
    public void JumpIntoVortex(Vector3 vortexPos)
    {
        ChangeState(VortexIn);
        // Comes after ChangeState, which decides the skeleton to turn, and before DetachBoat, so
        // that the boat left behind is turned as well.
        LookRight();
        DetachBoat();
        Animation.JumpIntoVortex();
        UiSounds.Play(JumpSound);
        // The leap takes one second and OpenNextUnit waits two more, so the loading screen comes
        // about three seconds after the call.
        Node.MoveTo(vortexPos, LeapSeconds).Eased(Ease.QuadInOut).OnComplete(() => Loop.Forget(OpenNextUnit(Token)));
    }

    /// <summary>
    /// Swaps the animation package only; the travel mode stays as it is.
    /// </summary>
    public void ChangeToSwim() => ChangeTovabelType(TovabelType.Swimming);

    public void ChangeToWalk() => ChangeTovabelType(TovabelType.Walking);

    /// <summary>
    /// Changes only the travel mode. The animation state follows with the next move or rest, which
    /// asks IsInBoat.
    /// </summary>
    public void GetOnBoat()
    {
        UiSounds.Play(BoatSound);
        _tovModel.ChangeTravelAnimationType(TravelMode.BoatFaring);
    }

    public void GetOffBoat() => _tovModel.ChangeTravelAnimationType(TravelMode.Walking);

    public void ChangeSpeed(float speed) => _tovModel.Speed = speed;

    public void RevertToDefaultSpeed() => _tovModel.RevertToDefaultSpeed();

    public void ChangeAnimationState(TovabelAnimationState state) => ChangeState(state);

    public void OnPointerClick(PointerEvent e)
    {
        // Only a character resting on land answers. Posing then keeps further taps out until
        // PlayIdle has brought Idle back.
        if (_tovModel.CurrentState == Idle && _learningPathInputModel.AllowedInput && !e.IsDragging)
        {
            ChangeState(Posing);
            UiSounds.Play(UiSounds.Press);
            Animation.Tap(_game.Environment, PlayIdle);
            _assets.Invitation.SayAgain();
        }
    }

    protected override void OnStart()
    {
        var context = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY);
        _tovModel = context.Need<TovabelModel>();
        _game = context.Need<LearningPathGame>();
        _assets = GlobalContext.GetContext(LearningPathAssets.ContextName).Need<LearningPathAssets>();
        _learningPathInputModel = context.Need<LearningPathInputModel>();
        // Hides both skeletons of each package; SetTovabelType afterwards shows one of the first
        // package.
        foreach (var package in AnimationPackages)
        {
            package.AnimationState.Initialize(package.LocomotionAnim, package.IdleAnim, package.IdleTime);
            _animationMap.Add(package.TovabelType, package);
            package.LocomotionAnim.Node.Active = package.IdleAnim.Node.Active = false;
            package.LocomotionAnim.EventReached += PlayStep;
        }

        UiSounds.Prepare(JumpSound);
        UiSounds.Prepare(StepSound);
        UiSounds.Prepare(BoatSound);
        // Needs the map and the model from above, as it looks up the package and reads the current
        // state.
        SetTovabelType(AnimationPackages[0].TovabelType);
        // Added before the mode is first set, so that the boat's listener is already in place
        // then.
        _tovModel.AddListener(TravelModeChange);
        _tovModel.InitializeTravelAnimationType(TravelMode.Walking);
        PlayIdle();
    }

    protected override void OnDestroy() => Animation.Destroy();

    private bool IsInBoat => _tovModel.CurrentTravelMode == TravelMode.BoatFaring;

    /// <param name="ct">Ends with the path: who went to another page meanwhile, through the parents' drawer, stays there.</param>
    private async Task OpenNextUnit(CancellationToken ct)
    {
        await Loop.Delay(WhirlMs, ct);
        // Remembered before the loading screen is awaited, so that a change of page during that
        // wait is noticed below.
        var page = Navigator.TopItem;
        if (LoadingScreen.IsFullLayoutUp())
        {
            return; // Somebody has just tapped the way to another page, and must not end up in the next world instead.
        }

        await LoadingScreen.ShowFull(LoadingScreenType.WHIRL).WaitAsync(ct);
        // Only if the same page is still open does the trip go on; the cached path is released
        // just before the next unit is pushed.
        if (Navigator.IsOn(page))
        {
            LearningPathModel.ReleaseCache();
            Navigator.PushNamed(UnitBridge.Route);
        }
    }

    private void PlayStep(SkeletonEntry entry, string moment)
    {
        // Other events of the skeleton make no sound.
        if (moment == "step")
        {
            UiSounds.Play(StepSound);
        }
    }

    /// <summary>
    /// On foot the animation is told to move at each call, in the boat only when the state has
    /// changed. The boat's angle is renewed each time, because it depends on how far the character
    /// has come.
    /// </summary>
    private void Move(TovabelAnimationState onFoot, TovabelAnimationState inBoat, int direction)
    {
        if (!IsInBoat)
        {
            ChangeState(onFoot);
            Animation.Move(_tovModel.CurrentTravelMode);
        }
        else
        {
            if (ChangeState(inBoat))
            {
                Animation.Move(_tovModel.CurrentTravelMode);
            }

            SetBoatAngle(direction);
        }

        // Has to follow ChangeState, which carries the former direction over to the new skeleton.
        Look(direction);
    }

    private void LookRight() => Look(1);

    /// <summary>
    /// Sets the sign and keeps the size: a scale of -0.8 becomes 0.8 for direction 1. The boat
    /// turns along.
    /// </summary>
    private void Look(int direction)
    {
        Anim.Node.Scale = Anim.Node.Scale with { X = direction * MathF.Abs(Anim.Node.Scale.X) };
        BoatPivot.Scale = BoatPivot.Scale with { X = direction * MathF.Abs(BoatPivot.Scale.X) };
    }

    private void SetTovabelType(TovabelType type)
    {
        _currentAnimationPackage = _animationMap[type];
        ShowAndHideSkeletons(_tovModel.CurrentState);
    }

    private void ChangeTovabelType(TovabelType next)
    {
        if (next == Package.TovabelType || !_animationMap.ContainsKey(next))
        {
            return;
        }

        // Done while Package is still the old one; SetTovabelType touches only the skeletons of
        // the new one.
        Animation.DisableLookAround();
        Package.LocomotionAnim.Node.Active = Package.IdleAnim.Node.Active = false;
        SetTovabelType(next);
    }

    private void ShowAndHideSkeletons(TovabelAnimationState state)
    {
        // Exactly one of the two is shown. In the boat, as when resting or posing, it is the idle
        // skeleton.
        Package.LocomotionAnim.Node.Active = state is WalkingLeft or WalkingRight or VortexIn or VortexOut or Jumping;
        Package.IdleAnim.Node.Active = !Package.LocomotionAnim.Node.Active;
    }

    /// <summary>
    /// Returns false and does nothing when the state is already current, which lets callers repeat
    /// themselves in every step.
    /// </summary>
    private bool ChangeState(TovabelAnimationState state)
    {
        if (state == _tovModel.CurrentState)
        {
            return false;
        }

        // Read before the skeletons are switched and applied after, so that the character goes on
        // facing the same way.
        var direction = MathF.Sign(Anim.Node.Scale.X);
        ShowAndHideSkeletons(state);
        Look(direction);
        // Looking around belongs to rest on land; BoatIdle ends it too.
        if (state == Idle)
        {
            Animation.EnableLookAround();
        }
        else
        {
            Animation.DisableLookAround();
        }

        _tovModel.ChangeAnimationState(state);
        return true;
    }

    private void TravelModeChange(TovabelState state) => BoatPivot.Active = state.TravelAnimationType == TravelMode.BoatFaring;

    /// <summary>The boat stays where the character left it.</summary>
    private void DetachBoat()
    {
        // The boat moves to the character's parent before an empty node takes its place. Later
        // turns and travel mode changes then act on the empty node, and the real boat stays
        // untouched.
        BoatPivot.SetParent(Node.Parent);
        BoatPivot = new Node("Empty Reference");
        Node.Children.Add(BoatPivot);
    }

    /// <summary>Turns the boat from the slope of this stretch of the way towards that of the next one.</summary>
    private void SetBoatAngle(int direction)
    {
        // Nodes are taken by rising id in both directions. At node 5 the way right uses 5, 6 and
        // 7, the way left 4, 5 and 6.
        var first = _tovModel.CurrentNode - (direction > 0 ? 0 : 1);
        var places = _game.QueryNodes(node => node.Id >= first && node.Id <= first + 2).Select(static node => node.Position).ToArray();
        // Without two places there is no slope, and the boat keeps its angle.
        if (places.Length < 2)
        {
            return;
        }

        var angle = AngleOf(places[0], places[1]);
        if (places.Length > 2)
        {
            var (way, done) = (places[1] - places[0], Node.Position - places[0]);
            // The share of the stretch already covered, from the projection onto it: 0 at the
            // first place, 1 at the second. With places (0,0), (4,0) and (8,4) and the character
            // at (1,0) it is 4 / 16 = 0.25, so the angle is 45 * 0.25 = 11.25 degrees.
            var share = Vector3.Dot(way, done) / way.LengthSquared();
            angle = (AngleOf(places[1], places[2]) * share) + (angle * (1 - share));
        }

        BoatPivot.Angle = angle;
    }

    /// <summary>
    /// In degrees and without regard to Z: from (0,0) to (1,1) it is 45.
    /// </summary>
    private static float AngleOf(Vector3 from, Vector3 to) => MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI;
}
