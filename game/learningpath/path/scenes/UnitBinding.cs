/*
 * Deals the places of the path out to the content of a unit. Bind goes through the lessons, takes
 * a free place for each activity, chest and portal, and inserts chests and portals into the list
 * where they belong in the unit. As places are taken in another order than that, PutInOrder
 * finally moves them to match the list. Bind empties the queue of places, so it can run only once
 * per instance.
 */
using App.LearningPath.Scripts;
using App.LearningPath.Scripts.Core;
using App.LearningPath.Scripts.Interfaces;
using App.LearningPath.Scripts.NodeTypes.Components;
using PathNode = App.LearningPath.Scripts.NodeTypes.Node;

namespace App.LearningPath.Path.Scenes;

/// <summary>Puts the activities, chests and the portal of a unit onto the places of the path.</summary>
internal sealed class UnitBinding(
    LearningPathGame game, LearningPathModel model, TovabelModel character, LearningPathInputModel input, List<INode> nodes)
{
    private readonly List<NodeComponent> _bound = [];
    /// <summary>
    /// Filled once, in the order of the list it is given. Taking from it when it is empty throws,
    /// so a unit with more content than places fails to bind.
    /// </summary>
    private readonly Queue<ActivityComponent> _free =
        new(nodes.Select(static node => node.GetNodeComponent<ActivityComponent>()).OfType<ActivityComponent>());

    /// <summary>From left to right.</summary>
    public IReadOnlyList<NodeComponent> Bound => _bound;

    public IReadOnlyList<PrizeComponent> Prizes => [.. _bound.OfType<PrizeComponent>()];

    public PortalComponent? Portal => _bound.OfType<PortalComponent>().FirstOrDefault();

    public void Bind()
    {
        foreach (var (lessonId, activities) in model.Activities)
        {
            foreach (var activity in activities)
            {
                BindActivity(activity);
            }

            // ToArray makes the chests bind here, before the portal, whose position depends on
            // them. Negative positions only mean "next" and don't count.
            var prizePositions = model.Prizes[lessonId].Select(BindPrize).Where(static position => position >= 0).ToArray();
            if (model.Portals[lessonId] is { Node: { DoesExist: true } portal })
            {
                BindPortal(portal, lessonId, prizePositions);
            }
        }

        PutInOrder();
    }

    private void BindActivity(ActivityData data)
    {
        var component = _free.Dequeue();
        _bound.Add(component);
        component.SetData(
            data,
            isStart: model.StartingActivity?.Node.Id == data.Node.Id,
            isCurrent: model.CurrentActivity?.Node.Id == data.Node.Id,
            character,
            game,
            input);
    }

    private int BindPrize(PrizeData data)
    {
        var prize = Exchange<PrizeComponent>();
        prize.SetData(data, model);
        Insert(prize, data.Node.Idx);
        return data.Node.Idx;
    }

    private void BindPortal(PsLesson.PortalNode node, string lessonId, int[] prizePositions)
    {
        var portal = Exchange<PortalComponent>();
        portal.SetData(node, lessonId, model);
        // The portal's index leaves out the chests, so those of its lesson at or before it are
        // added: index 6 with chests at 3 and 5 gives 8.
        Insert(portal, node.Idx < 0 ? node.Idx : node.Idx + prizePositions.Count(position => position <= node.Idx));
    }

    private T Exchange<T>() where T : NodeComponent, new()
    {
        var place = _free.Dequeue().Node;
        place.RemoveNodeComponent<ActivityComponent>();
        return place.AddNodeComponent<T>();
    }

    // Positions count in the whole unit; below 0 and beyond its end mean "next".
    private void Insert(NodeComponent component, int position) =>
        _bound.Insert(position < 0 ? _bound.Count : Math.Min(position, _bound.Count), component);

    private void PutInOrder()
    {
        // Copied before anything moves. If a chest on the fourth place was inserted second, the
        // list reads x = 1, 4, 2, 3; dealing out 1, 2, 3, 4 puts the chest at 2 and shifts the
        // others right.
        var positions = _bound.Select(static component => component.Node.Position).OrderBy(static position => position.X).ToArray();
        for (var i = 0; i < positions.Length; i++)
        {
            ((PathNode)_bound[i].Node).Body.Position = positions[i];
        }

        // Sorts the caller's own list, start and end included, since the moves have upset its
        // order from left to right.
        nodes.Sort(static (left, right) => left.Position.X.CompareTo(right.Position.X));
    }
}
