/*
 * Wraps a TovabelState and decides which writes its listeners hear of. Writes made through Change
 * alter the state first and notify afterwards, so a listener reads the new value. The Initialize
 * methods write a value together with its default, while ChangeTravelAnimationType and
 * ChangeMovementType leave the default alone.
 */
using Zerin.State;

namespace App.LearningPath.Scripts.Core;

/// <summary>Where the path's character is and where it goes. The path moves it; places and pictures listen.</summary>
public sealed class TovabelModel() : Model<TovabelState>(new TovabelState())
{
    public TovabelAnimationState CurrentState => State.CurrentAnimationState;

    public TravelMode CurrentTravelMode => State.TravelAnimationType;

    /// <summary>
    /// Written without notifying, as are CurrentNode and FinalDestinationNode: a listener sees
    /// these three only at the next change that notifies.
    /// </summary>
    public bool TravelingToNode
    {
        get => State.TravelingToNode;
        set => State.TravelingToNode = value;
    }

    public int CurrentNode
    {
        get => State.CurrentNode;
        set => State.CurrentNode = value;
    }

    public int FinalDestinationNode
    {
        get => State.FinalDestinationNode;
        set => State.FinalDestinationNode = value;
    }

    public int DestinationNode
    {
        get => State.DestinationNode;
        set => Change(() => State.DestinationNode = value);
    }

    public float Speed
    {
        get => State.Speed;
        set => Change(() => State.Speed = value);
    }

    public bool WasOnNode
    {
        get => State.WasOnNode;
        set => Change(() => State.WasOnNode = value);
    }

    public void InitializeSpeed(float speed) => Change(() => State.Speed = State.DefaultSpeed = speed);

    /// <summary>
    /// Goes back to the speed last given to InitializeSpeed, whatever was set through Speed since
    /// then.
    /// </summary>
    public void RevertToDefaultSpeed() => Change(() => State.Speed = State.DefaultSpeed);

    public void SetOutfitType(string outfitType) => Change(() => State.OutfitType = outfitType);

    public void InitializeTravelAnimationType(TravelMode mode) =>
        Change(() => State.TravelAnimationType = State.DefaultTravelAnimationType = mode);

    public void ChangeTravelAnimationType(TravelMode mode) => Change(() => State.TravelAnimationType = mode);

    public void InitializeMovementType(MovementType type) => Change(() => State.MovementType = State.DefaultMovementType = type);

    public void ChangeMovementType(MovementType type) => Change(() => State.MovementType = type);

    public void ChangeAnimationState(TovabelAnimationState state) => Change(() => State.CurrentAnimationState = state);

    /// <summary>Begins a trip, unless the character stands there.</summary>
    public void NavigateToNode(int nodeId, Action? onMoveRight = null, Action? onMoveLeft = null)
    {
        // From node 3, a call for 5 invokes onMoveRight, one for 1 invokes onMoveLeft, and one for
        // 3 leaves the state as it is.
        if (nodeId == CurrentNode)
        {
            return;
        }

        // The trip is recorded before the callback runs, so the callback can already read where it
        // ends.
        TravelingToNode = true;
        FinalDestinationNode = nodeId;
        (nodeId > CurrentNode ? onMoveRight : onMoveLeft)?.Invoke();
    }

    private void Change(Action change)
    {
        change();
        NotifyListeners();
    }
}
