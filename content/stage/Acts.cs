using System.Globalization;
using System.Numerics;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>What somebody does alone, as one word says it: <c>falls</c>, <c>turns</c>, <c>leaves</c>, or a gesture.</summary>
internal sealed class Acts(FilmStock stock, Deeds deeds, Troupe troupe)
{
    public const string Dance = "dance";

    private const double LongestGestureOfDancers = 2.4;
    private const float LeanDegrees = 6;
    private const float RainWidth = 2100;
    private const int Showers = 4;
    private const double FallSeconds = 0.95;

    /// <param name="isNew">It has only just come.</param>
    /// <param name="order">In which the word stands.</param>
    /// <returns>True for a gesture of a friend.</returns>
    public bool Do(StageActor actor, string word, double at, bool isNew, Order order)
    {
        if (StagePlaces.IsKnown(word) || (!actor.IsFriend && StageLook.IsColor(word)))
        {
            return false;
        }

        switch (word)
        {
            case "comes" or "pops" or "front" or "back" or "rows":
                return false; // It is so from the moment at which it is there.
            case "falls":
                Fall(actor, at, isNew);
                return false;
            case "rains":
                Rain(actor, at);
                return false;
            case "leaves":
                Gait.Leave(actor, at, order.Gait);
                return false;
            case "rises":
                actor.MoveTo(at, 1.5, actor.Place with { Y = StagePlaces.Sky }, Ease.QuadIn);
                return false;
            case "goes":
                actor.Grow(at, 0.3, 1, 0, Ease.QuadIn);
                return false;
            case "turns":
                actor.LookLeft(at, !actor.LooksLeft);
                return false;
            case "leans":
                actor.Turn(at, (0, 0), (0.5, actor.LooksLeft ? LeanDegrees : -LeanDegrees));
                return false;
        }

        if (actor.IsFriend)
        {
            Gesture(actor, word, at, order);
            return true;
        }

        Jiggle(actor, word, at, order);
        return false;
    }

    private void Fall(StageActor actor, double at, bool isNew)
    {
        var foot = actor.Place with { Y = troupe.Ground };
        actor.MoveTo(isNew ? 0 : at, 0, isNew ? foot with { Y = StagePlaces.Sky } : actor.Place);
        actor.MoveTo(at, 0.8, foot, Ease.BounceOut);
        deeds.Hear("sound_place", at + 0.3);
    }

    /// <summary>Falls from the sky again and again, each drop somewhere else, and only as far as an umbrella.</summary>
    private void Rain(StageActor drop, double at)
    {
        var number = int.Parse(drop.Name.Split('#').ElementAtOrDefault(1) ?? "0", CultureInfo.InvariantCulture);
        var shelter = troupe.Actors.Select(static actor => actor.Shelter).FirstOrDefault(static shelter => shelter is not null);
        var below = drop.Place.Y;
        drop.WaitAt(new(0, StagePlaces.Sky));
        // These two spread any number of them evenly over time and width.
        at += number * 0.57 % 1 * FallSeconds;
        for (var i = 0; i < Showers; i++)
        {
            var x = ((((number + (i * 0.37f)) * 0.755f) % 1) - 0.5f) * RainWidth;
            var foot = shelter is var (dry, height) && x > dry.Left && x < dry.Right ? height : below;
            var seconds = FallSeconds * (StagePlaces.Sky - foot) / (StagePlaces.Sky - below);
            drop.MoveTo(at, 0, new(x, StagePlaces.Sky));
            drop.MoveTo(at, seconds, new(x, foot), Ease.Linear);
            drop.MoveTo(at + seconds, 0, new(x, StagePlaces.Sky));
            at += FallSeconds;
        }
    }

    private void Gesture(StageActor friend, string word, double at, Order order)
    {
        var clip = stock.ClipOf(friend.Name, word) ??
                   throw order.Mistake($"{friend.Name} can't do that; docs/skeletons.md names all gestures, content/README.md all places");
        friend.Do(at, clip.Name, clip.Seconds, clip.Loops);
        if (friend.Rest == Dance && clip.Loops && clip.Name != "sleep")
        {
            friend.DoNothing(at + LongestGestureOfDancers);
        }
    }

    /// <summary>Things have no arms: they hop, fly or shake.</summary>
    private static void Jiggle(StageActor thing, string word, double at, Order order)
    {
        var place = thing.Place;
        switch (word)
        {
            case "hops" or "cheers" or "dances":
                for (var i = 0; i < 2; i++)
                {
                    thing.MoveTo(at + (i * 0.45), 0.2, place + new Vector2(0, 60), Ease.QuadOut);
                    thing.MoveTo(at + 0.2 + (i * 0.45), 0.2, place, Ease.QuadIn);
                }

                break;
            case "flies" or "swims":
                for (var i = 0; i < 6; i++)
                {
                    thing.MoveTo(at + (i * 0.8), 0.8, place + new Vector2(i % 2 == 0 ? 40 : -40, i % 2 == 0 ? 26 : -26));
                }

                break;
            case "rolls" or "spins":
                thing.Spin(at, (0, 0), (0.9, -360), (0.91, 0));
                break;
            case "shakes":
                thing.Turn(at, (0, 0), (0.1, 10), (0.3, -10), (0.5, 10), (0.7, -6), (0.85, 0));
                break;
            default:
                throw order.Mistake($"nobody knows what \"{word}\" means here; content/README.md has all places, and all that things do");
        }
    }
}
