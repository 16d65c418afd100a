using App.LearningPath.Scripts;
using App.LearningPath.Scripts.Core;
using App.LearningPath.Scripts.Interfaces;
using App.LearningPath.Scripts.NodeTypes.Components;
using Zerin.Engine;

namespace App.LearningPath.Path.Scenes;

/// <summary>Leads the character: to what the child taps, and to what comes next, which is a waiting chest, the open portal, or a game.</summary>
internal sealed class Guide(LearningPathGame path, TovabelModel character, PortalComponent? portal)
{
    /// <summary>There is nothing new for the child, here or in another world.</summary>
    public bool IsCourseDone => portal is null && path.Unit is { AllActivitiesComplete: true, PendingPrizeClaim: false };

    /// <summary>The one that has waited longest.</summary>
    public PrizeComponent? WaitingChest =>
        path.Unit.NodeComponents.OfType<PrizeComponent>().FirstOrDefault(static prize => prize.NeedsClaiming);

    /// <summary>From left to right.</summary>
    private IEnumerable<ActivityComponent> Activities => path.Unit.NodeComponents.OfType<ActivityComponent>();

    private INode? OpenPortal => portal is { CanShowPortal: true } ? portal.Node : null;

    /// <summary>The first trip on the path.</summary>
    public void Begin(Journey journey)
    {
        var destination = FindPlaceToStart();
        if (ActivitiesUpTo(destination).LastOrDefault() is { } activity)
        {
            activity.OnEnter(); // Its lesson is on the display before the path is seen.
        }

        journey.Begin(destination, fromPlaceBefore: ActivitiesUpTo(destination).Any(activity => activity.Node != destination));
    }

    /// <summary>Brings the character back from wherever it was led. False when it is where it should be, or on its way.</summary>
    public bool GoToWhatIsNext()
    {
        var next = WaitingChest?.Node ?? FindPlaceToStart();
        if (character.TravelingToNode || path.IsPlayerOnNode(next.Id))
        {
            return false;
        }

        portal?.ForgetTap(); // The child didn't ask for it now.
        path.NavigateToNode(next.Id);
        return true;
    }

    /// <summary>The first tap brings the character there, the next one plays.</summary>
    public void AnswerTap(ActivityComponent activity)
    {
        activity.AnswerTap();
        if (!character.TravelingToNode && path.IsPlayerOnNode(activity.Node.Id))
        {
            activity.Play();
        }
        else
        {
            path.NavigateToNode(activity.Node.Id);
        }
    }

    /// <summary>Nothing else can be played before the chest is open, so it says so itself.</summary>
    public void CallFromChest()
    {
        if (!GoToWhatIsNext())
        {
            path.CameraController.SwitchToCenteredCamera();
        }

        WaitingChest?.Call();
    }

    /// <summary>However far the way is, the child sees what comes out of the chest.</summary>
    public async Task CheerAt(INode chest, CancellationToken ct)
    {
        GoTo(chest);
        if (character.TravelingToNode)
        {
            path.CameraController.ShowPlace(chest.Position.X);
        }

        await Loop.Until(() => !character.TravelingToNode, ct);
        path.Player.Cheer();
    }

    /// <summary>When a chest is empty. Where all games are done, to the last one.</summary>
    public void GoOn()
    {
        GoTo(WaitingChest?.Node ?? OpenPortal ?? Activities.First(static activity => activity.IsCurrent).Node);
        WaitingChest?.Call();
    }

    /// <summary>The game before a waiting chest, the open portal, or where the child left off.</summary>
    private INode FindPlaceToStart()
    {
        var start = Activities.FirstOrDefault(static activity => activity.IsStart) ?? Activities.First();
        return WaitingChest is { } chest ? (ActivitiesUpTo(chest.Node).LastOrDefault() ?? start).Node : OpenPortal ?? start.Node;
    }

    private IEnumerable<ActivityComponent> ActivitiesUpTo(INode place) => Activities.Where(activity => activity.Node.Id <= place.Id);

    private void GoTo(INode place)
    {
        if (path.IsPlayerOnNode(place.Id))
        {
            place.OnArrive(); // What waits there could not show itself before.
        }
        else
        {
            path.NavigateToNode(place.Id);
        }
    }
}
