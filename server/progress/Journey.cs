using Kivo.Server.Accounts;
using Kivo.Server.Learning;
using Kivo.Server.Rpc;
using Kivo.Server.Store;

namespace Kivo.Server.Progress;

/// <summary>
/// A child's way along the path: what is done, which chests are earned, and where the child stands.
/// Everything else the game shows is worked out from these.
/// </summary>
internal sealed class Journey
{
    private readonly ContentPack _pack;
    private readonly Data _data;
    private readonly string _child;
    private readonly Dictionary<(string Lesson, int Activity), int> _stars;

    // Won in lessons that have left the pack: they count in whatever lesson has the activity now.
    private readonly Dictionary<int, int> _movedStars;

    private readonly Dictionary<string, EarnedPrize> _prizes;

    private Journey(ContentPack pack, Call call, string child)
    {
        _pack = pack;
        _data = call.Data;
        _child = child;
        _stars = _data.All(
            $"SELECT lesson, activity, stars FROM results WHERE profile = {child}",
            row => (Key: (row.GetString(0), row.GetInt32(1)), Stars: row.GetInt32(2)))
            .ToDictionary(result => result.Key, result => result.Stars);
        _movedStars = _stars.Where(result => pack.FindLesson(result.Key.Lesson) is null)
            .GroupBy(result => result.Key.Activity, result => result.Value)
            .ToDictionary(activity => activity.Key, activity => activity.Max());
        _prizes = _data.All(
            $"SELECT lesson, transaction_uuid, completes_unit, completes_level FROM prizes WHERE profile = {child}",
            row => (Lesson: row.GetString(0), Prize: new EarnedPrize(row.GetString(1), row.GetBoolean(2), row.GetBoolean(3))))
            .ToDictionary(earned => earned.Lesson, earned => earned.Prize);
        var (lesson, landing) = _data.First(
            $"SELECT lesson, landing FROM profiles WHERE uuid = {child}",
            row => (row.GetString(0), row.GetInt32(1)));
        if (pack.FindLesson(lesson) is { } stored)
        {
            Lesson = stored;
            Landing = Math.Min(landing, stored.Activities.Count);
            if (Landing == stored.Activities.Count && !IsOpen(stored) && NextInUnit() is not null)
            {
                Settle(); // This lesson ended its unit until the pack got more of them.
            }
        }
        else
        {
            // The lesson left the pack: go on where something is still to do.
            Lesson = pack.Lessons.FirstOrDefault(IsOpen) ?? pack.Lessons.LastOrDefault();
            Settle();
        }
    }

    /// <summary>Where the child stands; none only when the pack has no lessons.</summary>
    public Lesson? Lesson { get; private set; }

    /// <summary>The activity at which the child lands, or their number when only the chest or the portal is left.</summary>
    public int Landing { get; private set; }

    /// <summary>The activities that lie behind the child or were played, each once, with the most stars.</summary>
    public IEnumerable<(int Activity, int Stars)> Met => _pack.Lessons
        .SelectMany(lesson => lesson.Activities.Where((activity, index) => IsPassed(lesson, index) || IsDone(lesson, activity))
            .Select(activity => (Activity: activity.Id, Stars: StarsOf(lesson, activity))))
        .GroupBy(static met => met.Activity)
        .Select(static met => met.MaxBy(static one => one.Stars));

    public static Journey Of(ContentPack pack, Call call, string child) => new(pack, call, Profile.Of(call, child).Uuid);

    public bool IsDone(Lesson lesson, Activity activity) =>
        _stars.ContainsKey((lesson.Id, activity.Id)) || _movedStars.ContainsKey(activity.Id);

    public int StarsOf(Lesson lesson, Activity activity) =>
        Math.Max(_stars.GetValueOrDefault((lesson.Id, activity.Id)), _movedStars.GetValueOrDefault(activity.Id));

    public bool IsChestEarned(Lesson lesson) => _prizes.ContainsKey(lesson.Id);

    public bool AreActivitiesDone(Lesson lesson) => lesson.Activities.All(activity => IsDone(lesson, activity));

    /// <summary>Something in the lesson is still to do or to earn.</summary>
    public bool IsOpen(Lesson lesson) => !AreActivitiesDone(lesson) || (lesson.Chest is not null && !IsChestEarned(lesson));

    public IEnumerable<Lesson> OpenPastLessons() => _pack.Lessons.Take((Lesson?.Number ?? 1) - 1).Where(IsOpen);

    /// <summary>The child has reached the end of the unit, so its portal is open.</summary>
    public bool IsBehind(Lesson lesson) => Lesson is not null
        && (lesson.Number < Lesson.Number || (lesson == Lesson && Landing == lesson.Activities.Count));

    public void Complete(Lesson lesson, int activity, int stars)
    {
        stars = Math.Max(stars, _stars.GetValueOrDefault((lesson.Id, activity)));
        _stars[(lesson.Id, activity)] = stars;
        _data.Do($"""
            INSERT OR REPLACE INTO results (profile, lesson, activity, stars)
            VALUES ({_child}, {lesson.Id}, {activity}, {stars})
            """);
        Settle();
    }

    /// <summary>Pays a lesson's chest once; a repeated claim gets what the first one got.</summary>
    public EarnedPrize? Earn(Lesson lesson, bool staysHere)
    {
        if (lesson.Chest is null || _prizes.TryGetValue(lesson.Id, out var earned))
        {
            return _prizes.GetValueOrDefault(lesson.Id);
        }

        earned = new EarnedPrize(Guid.NewGuid().ToString(), lesson.EndsUnit, lesson.EndsLevel);
        _prizes.Add(lesson.Id, earned);
        _data.Do($"""
            INSERT INTO prizes (profile, lesson, transaction_uuid, completes_unit, completes_level)
            VALUES ({_child}, {lesson.Id}, {earned.Transaction}, {earned.CompletesUnit}, {earned.CompletesLevel})
            """);
        _data.Do($"UPDATE profiles SET tickets = tickets + {lesson.Chest.Tickets} WHERE uuid = {_child}");
        if (!staysHere)
        {
            Settle();
        }

        return earned;
    }

    public void Skip(bool toTheEnd)
    {
        if (Lesson is null)
        {
            return;
        }

        if (Landing < Lesson.Activities.Count)
        {
            Landing = toTheEnd ? Lesson.Activities.Count : Landing + 1;
        }
        else if (NextInUnit() is { } next)
        {
            (Lesson, Landing) = (next, 0);
        }

        Settle();
    }

    /// <summary>Through the portal, whatever is left behind: the adventure book offers it later.</summary>
    public void LeaveUnit()
    {
        var next = _pack.Lessons.Skip(Lesson?.Number ?? 0).FirstOrDefault(
            lesson => lesson.Unit != Lesson?.Unit || lesson.Level != Lesson.Level);
        if (next is not null)
        {
            (Lesson, Landing) = (next, 0);
            Settle();
        }
    }

    public void Stand(Lesson lesson, int landing)
    {
        (Lesson, Landing) = (lesson, landing);
        _data.Do($"UPDATE profiles SET lesson = {lesson.Id}, landing = {landing} WHERE uuid = {_child}");
    }

    /// <summary>
    /// Walks on past everything that is done. At the end of a unit the child waits: only the portal leads on.
    /// </summary>
    private void Settle()
    {
        while (Lesson is not null)
        {
            while (Landing < Lesson.Activities.Count && IsDone(Lesson, Lesson.Activities[Landing]))
            {
                Landing++;
            }

            var waitsForChest = Lesson.Chest is not null && !IsChestEarned(Lesson);
            if (Landing < Lesson.Activities.Count || waitsForChest || NextInUnit() is not { } next)
            {
                Stand(Lesson, Landing);
                return;
            }

            (Lesson, Landing) = (next, 0);
        }
    }

    private bool IsPassed(Lesson lesson, int activity) => Lesson is not null &&
        (lesson.Number < Lesson.Number || (lesson == Lesson && activity < Landing));

    private Lesson? NextInUnit() => Lesson is { EndsUnit: false } ? _pack.After(Lesson) : null;
}
