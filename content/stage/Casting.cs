using System.Numerics;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>Whoever comes new on a stage: as what, how large, where, and how.</summary>
internal sealed class Casting(FilmStock stock, Deeds deeds, Troupe troupe)
{
    // Its shore lies before the feet of whoever swims.
    private const string Sea = "sea";
    private const float Shore = 55;

    /// <param name="beside">Where it stands in its crowd, from the middle of that.</param>
    /// <param name="room">That it has there.</param>
    /// <param name="friends">How many came before.</param>
    public StageActor Cast(Order order, Vector2 beside, float? room, int friends)
    {
        var name = order.Name.Split('#')[0];
        var place = FindPlace(order, isAlone: room is null) + beside;
        place.Y -= name.Split('-')[0] == Sea ? Shore : 0;
        var person = stock.PersonScaleOf(name);
        var isFriend = StageActor.IsFriendsName(name) || person is not null;
        var look = isFriend ? null : stock.LookOf(name, order.Color, 0, order.Source, order.Entry);
        var actor = new StageActor(order.Name, look, place, SizeOf(name, isFriend, order, room ?? StagePlaces.RoomIn(order.Words)))
        {
            LooksLeft = look?.LooksLeft ?? place.X > 0,
            PersonScale = person ?? 1,
            Beside = beside,
            Rest = troupe.Rest,
            StepsAhead = isFriend && troupe.Rest == Acts.Dance ? 2 * friends : 0,
            Ground = order.Says("long") ? null : troupe.Ground + beside.Y, // Its drawing has a shadow of its own, if any.
            IsHost = order.At == 0,
            Layer = order.Says("back") ? -1 : order.Says("front") ? 2 : isFriend ? 1 : 0,
        };
        if (order.Says("high"))
        {
            actor.WaitAt(StagePlaces.BelowEdge(place, actor));
        }

        return actor;
    }

    /// <summary>Things pop up, but for rain and the like. Friends are simply there, unless they are told to come.</summary>
    /// <returns>Whether it comes from beyond the edge.</returns>
    public bool Appear(StageActor actor, Order order)
    {
        if (order.Says("comes"))
        {
            Gait.Come(actor, order.At, order.Gait);
            return true;
        }

        var isSudden = !actor.IsFriend && !order.IsFirst && !order.Says("falls") && !order.Says("rains");
        if (isSudden || order.Says("pops"))
        {
            actor.Grow(0, 0, 0, 0);
            actor.Grow(order.At, 0.4, 0, 1, Ease.BackOut);
            deeds.Hear("sound_bubble_pop", order.At);
        }

        return false;
    }

    /// <summary>Where the order says, or where nobody stands yet.</summary>
    private Vector2 FindPlace(Order order, bool isAlone)
    {
        var height = order.Says("flies") && !order.Says("comes") ? StagePlaces.SkyHeight : troupe.Ground;
        var place = StagePlaces.Find(order.Words, new(float.NaN, height), troupe.Ground, name => troupe.Find(name, order));
        if (float.IsNaN(place.X))
        {
            place.X = isAlone ? StagePlaces.FindFree(troupe.Actors) : 0;
        }

        return place;
    }

    /// <summary>Of a friend as a share of its usual size, of a thing in pixels. Where many stand, each has only so much room.</summary>
    private float SizeOf(string name, bool isFriend, Order order, float? room)
    {
        var size = StagePlaces.SizeOf(order.Words) ?? 1;
        var most = room * Crowd.ShareOf(order, size) ?? float.PositiveInfinity;
        return isFriend
            ? MathF.Min(size * troupe.FriendSize, most / StagePlaces.ThingSize)
            : MathF.Min(StagePlaces.SizeOf(name, size), most);
    }
}
