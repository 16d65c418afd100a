namespace ContentPack.Rules;

/// <summary>A lesson holds activities that exist, and a chest whose words have pictures.</summary>
public sealed class LessonsCanBePlayed : IRule
{
    internal const int FewestTickets = 2;
    internal const int MostTickets = 5;

    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        foreach (var lesson in pack.LessonEntries)
        {
            var name = $"lesson \"{lesson["id"]}\"";
            var activities = lesson["activities"]?.Select(static id => (int)id).ToArray() ?? [];
            foreach (var id in activities.Where(id => !pack.Activities.ContainsKey(id)))
            {
                yield return new("lessons.json", name, $"there is no activity {id}");
            }

            if (string.IsNullOrEmpty((string?)lesson["id"]) || string.IsNullOrEmpty((string?)lesson["title"]))
            {
                yield return new("lessons.json", name, "it needs an id and a title");
            }

            if (activities.Length == 0 || activities.Distinct().Count() < activities.Length)
            {
                yield return new("lessons.json", name, "it needs an activity, and none of them twice");
            }

            if ((int?)lesson.SelectToken("chest.tickets") is not (>= FewestTickets and <= MostTickets))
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
