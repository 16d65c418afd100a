using System.Globalization;
using App.Account;
using App.LearningPath.Scripts;
using Zerin.State;

namespace Kivo.Tests.Play;

/// <summary>How far a child sees itself on the path. Nothing of it may ever get less.</summary>
internal sealed record Seen(int Unit, int Activities, int Chests, int Stars, int Tickets)
{
    public static Seen Now()
    {
        var path = GlobalContext.Need<LearningPathModel>();
        var activities = path.Activities.Values.SelectMany(static lesson => lesson).ToArray();
        return new(
            path.CurrentLesson.Unit,
            activities.Count(static activity => activity.Node.IsCompleted),
            path.Prizes.Values.Sum(static lesson => lesson.Count(static chest => chest.Node.IsEarned)),
            activities.Sum(static activity => activity.Node.StarsEarned),
            TicketsNow ?? 0);
    }

    /// <summary>Null before the game knows its family.</summary>
    public static int? TicketsNow => GlobalContext.Context.Find<AccountModel>()?.ProfileModel.ActiveProfile?.TicketsCount;

    public static Seen Parse(string line) =>
        line.Split(' ').Select(static number => int.Parse(number, CultureInfo.InvariantCulture)).ToArray() is [var unit, var activities, var chests, var stars, var tickets]
            ? new(unit, activities, chests, stars, tickets)
            : throw new FormatException($"'{line}' says nothing of a child.");

    public string ToLine() => string.Create(CultureInfo.InvariantCulture, $"{Unit} {Activities} {Chests} {Stars} {Tickets}");

    /// <summary>The most of both. A new world begins without stars.</summary>
    public Seen With(Seen other)
    {
        var farthest = other.Unit > Unit ? other : this;
        var same = other.Unit == Unit ? other : farthest;
        return new(
            farthest.Unit,
            Math.Max(farthest.Activities, same.Activities),
            Math.Max(farthest.Chests, same.Chests),
            Math.Max(farthest.Stars, same.Stars),
            Math.Max(Tickets, other.Tickets));
    }

    public bool HasAllOf(Seen before) => Tickets >= before.Tickets &&
        (Unit > before.Unit || (Unit == before.Unit && Activities >= before.Activities && Chests >= before.Chests && Stars >= before.Stars));
}
