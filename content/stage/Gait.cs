using System.Numerics;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>The ways in which somebody gets to another place.</summary>
internal static class Gait
{
    private const float MostSecondsToCome = 1.1f;

    private static readonly Dictionary<string, float> PixelsASecond = new()
    {
        ["walks"] = 560,
        ["runs"] = 1050,
        ["hops"] = 620,
        ["rolls"] = 760,
        ["drives"] = 820,
        ["flies"] = 620,
        ["swims"] = 480,
        ["creeps"] = 190,
    };

    public static bool IsOne(string word) => PixelsASecond.ContainsKey(word);

    /// <summary>To where it stands, from beyond the nearer edge of the stage.</summary>
    public static void Come(StageActor actor, double at, string? gait)
    {
        var place = actor.Place;
        var isLeft = place.X - actor.Beside.X < 0;
        actor.WaitAt(BeyondEdge(actor, isLeft));
        actor.LooksLeft = !isLeft;
        Go(actor, at, place, gait ?? UsualOf(actor));
    }

    public static void Leave(StageActor actor, double at, string? gait)
    {
        var isLeft = actor.Place.X < 0;
        actor.LookLeft(at, isLeft);
        Go(actor, at, BeyondEdge(actor, isLeft), gait ?? UsualOf(actor));
    }

    /// <summary>Looks where it goes. Friends then turn round to the others.</summary>
    public static void ChangePlace(StageActor actor, double at, Vector2 place, string? gait)
    {
        if (actor.IsFriend || gait is not (null or "rolls"))
        {
            actor.LookLeft(at, place.X < actor.Place.X);
        }

        Go(actor, at, place, gait);
        if (actor.IsFriend)
        {
            actor.LookLeft(actor.BusyUntil, place.X > 0);
        }
    }

    public static void Go(StageActor actor, double at, Vector2 place, string? gait)
    {
        var (way, speed) = (Vector2.Distance(place, actor.Place), PixelsASecond.GetValueOrDefault(gait ?? "walks"));
        var seconds = Math.Max(0.4f, way / speed);
        if (!actor.IsFriend && MathF.Abs(actor.Place.X) >= StagePlaces.Outside)
        {
            // Somebody is about to speak of it.
            seconds = MathF.Min(seconds, MostSecondsToCome);
        }

        if (actor.IsFriend)
        {
            actor.Do(at, actor.Pose ?? gait switch { "flies" when actor.Name == "pip" => "fly", "runs" => "run", _ => "walk" }, seconds, loops: true);
            actor.DoNothing(at + seconds);
        }

        if (gait is null || (actor.IsFriend && gait is not "hops") || gait is "drives")
        {
            actor.MoveTo(at, seconds, place, actor.IsFriend || gait == "drives" ? Ease.Linear : Ease.SineInOut);
            return;
        }

        if (gait == "rolls")
        {
            // As far as it rolls, it turns, and comes to stand upright.
            var turns = (place.X - actor.Place.X) / (MathF.PI * actor.Height);
            actor.Spin(at, (0, 0), (seconds, MathF.Sign(turns) * MathF.Max(1, MathF.Round(MathF.Abs(turns))) * -360), (seconds + 0.01, 0));
            actor.MoveTo(at, seconds, place, Ease.QuadOut);
            return;
        }

        var (length, height) = gait switch { "hops" => (230f, 95f), "runs" => (170f, 30f), "creeps" => (60f, 7f), "walks" => (95f, 12f), _ => (260f, 34f) };
        Bob(actor, at, seconds, place, Math.Max(1, (int)MathF.Round(way / length)), height);
    }

    /// <summary>Friends walk by themselves, and things would slide.</summary>
    private static string? UsualOf(StageActor actor) => actor.IsFriend ? null : "walks";

    /// <summary>So far from the middle nothing of it is seen any more.</summary>
    private static Vector2 BeyondEdge(StageActor actor, bool isLeft)
    {
        var away = StagePlaces.Outside + (actor.IsFriend ? 0 : actor.Height / 2);
        return actor.Place with { X = isLeft ? -away : away };
    }

    /// <summary>On in steps, each with a little jump.</summary>
    private static void Bob(StageActor actor, double at, double seconds, Vector2 place, int steps, float height)
    {
        var (from, step) = (actor.Place, seconds / steps);
        for (var i = 0; i < steps; i++)
        {
            var top = Vector2.Lerp(from, place, (i + 0.5f) / steps) + new Vector2(0, height);
            actor.MoveTo(at + (i * step), step / 2, top, Ease.QuadOut);
            actor.MoveTo(at + ((i + 0.5) * step), step / 2, Vector2.Lerp(from, place, (i + 1f) / steps), Ease.QuadIn);
        }
    }
}
