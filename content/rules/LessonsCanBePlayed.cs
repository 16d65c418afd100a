using Newtonsoft.Json.Linq;

namespace ContentPack.Rules;

/// <summary>A lesson holds activities that exist, and a chest whose words have pictures.</summary>
public sealed class LessonsCanBePlayed : IRule
{
    internal const int FewestTickets = 2;
    internal const int MostTickets = 5;

    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        var known = pack.Activities.Keys.Select(static id => $"{id}").ToHashSet();
        foreach (var lesson in pack.LessonEntries)
        {
            var name = $"lesson \"{lesson["id"]}\"";
            var activities = lesson.SelectTokens("activities[*]").Select(static id => $"{id}").ToArray();
            foreach (var id in activities.Except(known))
            {
                yield return new("lessons.json", name, $"there is no activity {id}");
            }

            if ($"{lesson["id"]}".Length == 0 || $"{lesson["title"]}".Length == 0)
            {
                yield return new("lessons.json", name, "it needs an id and a title");
            }

            if (activities.Length == 0 || activities.Distinct().Count() < activities.Length)
            {
                yield return new("lessons.json", name, "it needs an activity, and none of them twice");
            }

            if (lesson.SelectToken("chest.tickets") is not JValue { Value: >= (long)FewestTickets and <= (long)MostTickets })
            {
                yield return new("lessons.json", name, $"its chest holds {FewestTickets} to {MostTickets} tickets");
            }

            foreach (var word in lesson.SelectTokens("chest.words[*]").Where(word => !pack.Shared.Contains($"shared_images_words_{word}")))
            {
                yield return new("lessons.json", name, $"there is no picture of \"{word}\" for its chest");
            }
        }
    }
}
