using App.LearningPath.Scripts;
using App.LearningPath.Scripts.Core;
using App.LearningPath.Scripts.Interfaces;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.UI.Kit;
using Zerin.Engine;

namespace App.LearningPath.Path.Scenes;

/// <summary>
/// Moves the character from place to place and tells the places when it comes, stays, passes and goes. Only the x of
/// positions decides where it is.
/// </summary>
internal sealed class Journey(LearningPathGame game, List<INode> nodes, TovabelModel model)
{
    private bool _isSteered;

    private Node Character => game.Player.Node;

    /// <summary>The first trip. What happens at the shores around the character has happened by then.</summary>
    public void Begin(INode destination, bool fromPlaceBefore)
    {
        if (fromPlaceBefore && destination.Id > 0)
        {
            var before = nodes[destination.Id - 1];
            game.WarpPlayerToNode(before);
            model.CurrentNode = before.Id;
        }

        if (destination.Id == model.CurrentNode)
        {
            Enter(destination, isFinal: true);
        }
        else
        {
            game.NavigateToNode(destination.Id);
        }

        var events = nodes.Select(static node => node.GetNodeComponent<EventComponent>()).OfType<EventComponent>().Where(static place => place.FireOnStart).ToList();
        events.FindLast(place => place.Node.Id <= model.CurrentNode)?.RightEvents?.Invoke();
        events.Find(place => place.Node.Id > model.CurrentNode)?.LeftEvents?.Invoke();
    }

    public void Step()
    {
        var (destination, final) = (model.DestinationNode, model.FinalDestinationNode);
        if (!FollowArrowKeys() && model.TravelingToNode && model.CurrentNode != final)
        {
            Walk(Math.Sign(final - model.CurrentNode));
        }

        foreach (var node in nodes)
        {
            node.OnUpdate();
        }

        if (destination != model.CurrentNode && IsOn(destination))
        {
            Enter(nodes[destination], isFinal: model.TravelingToNode && destination == final);
        }

        Leave();
    }

    /// <summary>Whoever turns back between two places leaves the one that was ahead, not the one behind.</summary>
    public void TurnTowards(int i)
    {
        var current = model.CurrentNode;
        if (IsOn(current))
        {
            return;
        }

        if (IsRightOf(current) && i <= current)
        {
            model.CurrentNode = Math.Min(current + 1, nodes.Count - 1);
        }
        else if (!IsRightOf(current) && i >= current)
        {
            model.CurrentNode = Math.Max(current - 1, 0);
        }
    }

    public bool IsOn(int i) => MathF.Abs(DistanceFrom(i)) < game.PlayerStats.NodeTolerance;

    public bool IsRightOf(int i) => DistanceFrom(i) + game.PlayerStats.NodeTolerance > 0;

    /// <summary>The child may go there.</summary>
    public static bool IsOpen(INode node) =>
        node.ContainsNodeComponent<MouseEventComponent>() || node.GetNodeComponent<PortalComponent>() is { CanShowPortal: true };

    public void PutBetweenNodes(float x)
    {
        var next = nodes.FindIndex(node => x < node.Position.X);
        var (from, to) = next < 0 ? (nodes[^1], nodes[^1]) : (nodes[Math.Max(0, next - 1)], nodes[next]);
        if (next >= 0)
        {
            (model.CurrentNode, model.DestinationNode) = (Math.Max(0, next - 1), next);
        }

        var share = from == to ? 0 : (x - from.Position.X) / (to.Position.X - from.Position.X);
        Character.Position = new(x, float.Lerp(from.Position.Y, to.Position.Y, share), Character.Position.Z);
    }

    private float DistanceFrom(int i) => Character.Position.X - nodes[i].Position.X;

    // For players at a desk: the character walks as long as a key is held, and stays where it is released.
    private bool FollowArrowKeys()
    {
        var direction = (Keyboard.IsHeld(Key.Right) ? 1 : 0) - (Keyboard.IsHeld(Key.Left) ? 1 : 0);
        var isAtEnd = IsOn(direction < 0 ? 0 : nodes.Count - 1);
        if (direction == 0 || isAtEnd || !game.IsInputAllowed || Popup.IsAnyOpen || !game.IntroComplete.HasFired || game.Player.IsJumping)
        {
            Halt();
            return false;
        }

        _isSteered = true;
        model.TravelingToNode = false;
        if (direction > 0)
        {
            game.CameraController.SwitchToMovingRightCamera();
        }
        else
        {
            game.CameraController.SwitchToMovingLeftCamera();
        }

        TurnTowards(model.CurrentNode + direction);
        Walk(direction);
        return true;
    }

    private void Halt()
    {
        if (!_isSteered)
        {
            return;
        }

        _isSteered = false;
        if (IsOn(model.CurrentNode) && IsOpen(nodes[model.CurrentNode]))
        {
            Arrive(nodes[model.CurrentNode]);
        }
        else
        {
            game.Player.PlayIdle();
        }
    }

    private void Walk(int direction)
    {
        if (direction > 0)
        {
            game.Player.MoveRight();
        }
        else
        {
            game.Player.MoveLeft();
        }

        StepTowards(model.CurrentNode + direction);
    }

    private void StepTowards(int target)
    {
        var goal = nodes[target].Position with { Z = 0 };
        Character.Position = Moves.Towards(Character.Position with { Z = 0 }, goal, model.Speed * Time.DeltaTime);
        model.DestinationNode = target;
    }

    private void Enter(INode node, bool isFinal)
    {
        model.CurrentNode = node.Id;
        node.OnEnter();
        if (isFinal)
        {
            Arrive(node);
        }

        model.WasOnNode = true;
    }

    private void Arrive(INode node)
    {
        model.TravelingToNode = false;
        game.Player.PlayIdle();
        node.OnArrive();
        game.CameraController.SwitchToCenteredCamera();
        if (!game.IntroComplete.HasFired)
        {
            game.IntroComplete.Fire();
        }
    }

    private void Leave()
    {
        var current = model.CurrentNode;
        if (!model.WasOnNode || IsOn(current))
        {
            return;
        }

        model.WasOnNode = false;
        nodes[current].OnExit();
        if (IsRightOf(current))
        {
            nodes[current].OnTravelRight();
        }
        else
        {
            nodes[current].OnTravelLeft();
        }
    }
}
