using System.Numerics;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>What somebody does with a thing or with a friend, and what is heard of it.</summary>
internal sealed class Deeds(FilmStock stock)
{
    // Of the width of both: near enough for their arms, and each face can be seen.
    private const float ShareOfHug = 0.35f;

    // What is smaller is taken into the arms.
    private const float ShareOfLap = 0.6f;
    private const float BiteSize = 0.62f;

    // Of whoever eats.
    private const float ShareOfMeal = 0.3f;

    // Of an animal, by the size of its eye: how wide what it wears is, and how high above is the top of its head.
    private const float EyesOfWidth = 7f;
    private const float EyesToCrown = 1.5f;
    private const double ReachSeconds = 0.4;
    private const double BiteSeconds = 0.42;
    private const double ShellSeconds = 2;

    private static readonly string[] OfFriends = ["eats", "wears", "holds", "rides", "throws", "takes", "hugs"];
    private static readonly string[] OfThings = ["eats", "takes", "wears", "becomes", "hatches"];

    public JArray Sounds { get; } = [];

    /// <summary>"gus eats red-apple", but not "gus eats".</summary>
    public static bool IsDeed(StageActor who, string[] words) =>
        words.Length > 2 && (who.IsFriend ? OfFriends : OfThings).Contains(words[1]) && !StagePlaces.IsKnown(words[2]);

    public void Hear(string sound, double at, double volume = 0.5) =>
        Sounds.Add(new JObject { ["file"] = stock.ShareSound($"sounds/{sound}.ogg"), ["at"] = Track.Round(at), ["volume"] = volume });

    /// <param name="who">Does it.</param>
    /// <param name="deed">One of those known.</param>
    /// <param name="other">With whom or what.</param>
    /// <param name="isNew">It wasn't on the stage before.</param>
    /// <param name="how">The words behind it.</param>
    public void Do(StageActor who, string deed, StageActor other, bool isNew, string[] how, double at, Func<string, StageActor> find)
    {
        if (isNew && !other.IsFriend)
        {
            other.Grow(0, 0, 0, 0);
            if (deed is "eats" or "throws" or "takes")
            {
                other.Grow(at, 0.25, 0, 1, Ease.BackOut);
            }
        }

        switch (deed)
        {
            case "eats":
                Eat(who, other, at);
                break;
            case "throws":
                Throw(who, other, how, at, find);
                break;
            case "takes":
                Take(who, other, at);
                break;
            case "hatches":
                Hatch(who, other, at);
                break;
            case "wears" when !who.IsFriend:
                DressUp(who, other, isNew, at);
                break;
            case "hugs" when other.IsFriend || other.Height > who.Height * ShareOfLap:
                Embrace(who, other, at);
                break;
            default:
                PutOn(who, deed, other, isNew, how, at);
                break;
        }
    }

    /// <summary>Another drawing of the same thing takes its place, with a puff: a box that opens, an egg that cracks.</summary>
    public void Become(StageActor thing, StageLook look, double at)
    {
        if (look.File == thing.Look!.File) // Things have one.
        {
            return;
        }

        thing.ChangeLook(at + 0.1, look);
        thing.Grow(at, 0.1, 1, 0.92f);
        thing.Grow(at + 0.1, 0.3, 0.92f, 1, Ease.BackOut);
        Hear("sound_place", at);
    }

    /// <summary>With a puff, too: it is seen that it was painted.</summary>
    public void Paint(StageActor thing, StageLook look, double at)
    {
        thing.ChangeLook(at + 0.15, look);
        thing.Grow(at, 0.15, 1, 0.86f);
        thing.Grow(at + 0.15, 0.35, 0.86f, 1, Ease.BackOut);
        Hear("sound_bubble_pop", at + 0.1);
    }

    /// <summary>The egg breaks open, and there stands whoever was in it, with half a shell on the head and half about the feet.</summary>
    private void Hatch(StageActor egg, StageActor friend, double at)
    {
        egg.Grow(at, 0.08, 1, 0);
        friend.MoveTo(at, 0, egg.Place);
        friend.LookLeft(at, true);
        friend.Grow(at, 0.35, 0.5f, 1, Ease.BackOut);
        friend.Do(at, "cheer", ShellSeconds, loops: true);
        friend.DoNothing(at + ShellSeconds);
        Hear("sound_bubble_pop", at);
        foreach (var (shell, spot) in new[] { ("shell-hat", "head"), ("half-shell", "shell") })
        {
            foreach (var worn in WornThing.Of(stock.LookOf(shell, null, 0, "", ""), spot, at)) // Both were drawn for a book.
            {
                friend.PutOn(worn);
                worn.TakeOff(at + ShellSeconds);
            }
        }
    }

    private static void Embrace(StageActor who, StageActor other, double at)
    {
        var side = who.Place.X < other.Place.X ? -1 : 1;
        var distance = (who.Width + other.Width) * ShareOfHug;
        var place = other.Place + new Vector2(side * distance, 0);
        who.LookLeft(at, side > 0);
        if (Vector2.Distance(place, who.Place) > distance / 4)
        {
            Gait.Go(who, at, place, null);
            at = who.BusyUntil;
        }

        other.LookLeft(at, side < 0);
        Hug(who, at);
        if (other.IsFriend)
        {
            Hug(other, at);
        }
    }

    private static void Hug(StageActor friend, double at)
    {
        friend.Do(at, "hug", 1.8, loops: true);
        friend.DoNothing(at + 1.8);
    }

    private void Eat(StageActor friend, StageActor food, double at)
    {
        food.ComeForward();
        // However large it was, and however small the friend, the face is seen above it.
        var most = friend.IsFriend ? friend.Height * ShareOfMeal : float.MaxValue;
        food.ChangeSize(at, MathF.Min(MathF.Min(food.Size, StagePlaces.ThingSize) * BiteSize, most));
        food.MoveTo(at, ReachSeconds, friend.MouthPlace - new Vector2(0, food.Size * 0.8f), Ease.SineInOut);
        if (friend.IsFriend)
        {
            friend.Do(at, "chew", 2.2, loops: false);
        }
        for (var bite = 1; bite <= StageLook.Bites; bite++)
        {
            var when = at + ReachSeconds + (bite * BiteSeconds);
            food.ChangeLook(when, stock.LookOf(food.Look!.Name, food.Look.Color, bite, "", "")); // What is eaten is a thing, and was drawn before.
            Hear("sound_pet_munch", when, 0.35);
        }

        // Whoever goes on with a full mouth takes the rest along.
        friend.Take(food);
        food.Grow(at + ReachSeconds + ((StageLook.Bites + 1) * BiteSeconds), 0.12, 1, 0);
    }

    /// <summary>In a high arc to whoever catches it.</summary>
    private void Throw(StageActor friend, StageActor ball, string[] how, double at, Func<string, StageActor> find)
    {
        ball.ComeForward();
        friend.Do(at, "wave", 0.9, loops: false);
        var to = StagePlaces.Find(how, ball.Place, ball.Ground ?? 0, find);
        var top = Vector2.Lerp(friend.MouthPlace, to, 0.5f) + new Vector2(0, 330);
        ball.MoveTo(at, 0.25, friend.MouthPlace);
        ball.Spin(at + 0.25, (0, 0), (1, to.X > friend.Place.X ? -360 : 360), (1.01, 0));
        // The two halves of an arc.
        var from = ball.Place;
        for (var i = 1; i <= 8; i++)
        {
            var share = i / 8f;
            var point = (from * (1 - share) * (1 - share)) + (2 * share * (1 - share) * top) + (to * share * share);
            ball.MoveTo(at + 0.25 + ((i - 1) * 0.12), 0.12, point, Ease.Linear);
        }

        Hear("sound_pet_bounce", ball.BusyUntil, 0.4);
    }

    private static void Take(StageActor who, StageActor thing, double at)
    {
        var side = who.LooksLeft ? -1 : 1;
        var place = who.IsFriend ? who.Place + new Vector2(side * 150, 150) : who.Place + new Vector2(side * who.Height * 0.5f, who.Height * 0.34f);
        if (thing.Size > who.Height * 0.55f)
        {
            thing.ChangeSize(at, who.Height * 0.55f);
        }

        thing.MoveTo(at, 0.3, place);
        who.Take(thing);
    }

    /// <summary>An animal has its glasses before its eyes, and all else on its head.</summary>
    private void DressUp(StageActor animal, StageActor thing, bool isNew, double at)
    {
        at = Math.Max(at, animal.ThereAt);
        var (eye, size) = stock.EyeOf(animal.Look!); // No friend, and so a thing.
        var look = thing.Look!; // The same.
        var face = animal.Place + (animal.Size * eye * new Vector2(animal.LooksLeft == animal.Look!.LooksLeft ? 1 : -1, 1));
        var isForHead = WornThing.IsForHead(look, null) && !WornThing.IsForEyes(look);
        var width = animal.Size * size * EyesOfWidth;
        var place = face + new Vector2(0, isForHead ? animal.Size * size * EyesToCrown : -width * (0.5f - (look.Sunk.Value / StageLook.Side)));
        thing.ComeForward();
        if (isNew)
        {
            thing.WaitAt(place);
            thing.Resize(width);
            thing.Grow(at, 0.25, 0, 1, Ease.BackOut);
        }
        else
        {
            thing.ChangeSize(at, width);
            thing.MoveTo(at, ReachSeconds, place);
        }

        Hear("sound_pick_up", at);
        animal.Take(thing);
    }

    private void PutOn(StageActor friend, string deed, StageActor thing, bool isNew, string[] how, double at)
    {
        var look = thing.Look!; // Only things are worn.
        var spot = deed switch { "holds" => "hand", "rides" => WornThing.SeatOf(look.Name), "hugs" => "arms", _ => Array.Find(how, WornThing.IsSpot) };
        var ready = at;
        if (!isNew)
        {
            thing.ComeForward();
            // What isn't for the head comes to the body with its middle, and leaves the face free.
            var height = WornThing.IsForHead(look, spot) ? friend.Height * 0.4f : MathF.Max(0, (friend.Height * 0.25f) - (thing.Height / 2));
            thing.MoveTo(at, ReachSeconds, friend.Place + new Vector2(0, height));
            ready = thing.BusyUntil;
            thing.Grow(ready, 0, 1, 0);
        }

        Hear("sound_pick_up", ready);
        foreach (var worn in WornThing.Of(look, spot, ready))
        {
            friend.PutOn(worn, at);
        }
    }
}
