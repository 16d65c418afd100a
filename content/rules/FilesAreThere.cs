using Newtonsoft.Json.Linq;

namespace ContentPack.Rules;

/// <summary>What is fetched by its place and not by a catalog: pictures of activities, icons, films, announcements.</summary>
public sealed class FilesAreThere : IRule
{
    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        var named = pack.Lessons.SelectTokens("$..*").OfType<JValue>()
            .Where(static entry => entry.Type == JTokenType.String && ((string)entry!).StartsWith("/content/", StringComparison.Ordinal))
            .Select(static entry => (entry.Path, (string)entry!));
        var pictures = pack.Activities.Keys.Select(static id => ($"activity {id}", $"content/thumbnails/{id}.png"));
        var icons = pack.Activities.Where(static activity => activity.Value["type"] is not null)
            .Select(static activity => ($"activity {activity.Key}", $"content/icons/{IconOf(activity.Value)}.png"));
        (string, string)[] always = [("the first film", "content/videos/welcome.film"), ("the film for parents", "content/videos/parents.film")];
        return named.Concat(pictures).Concat(icons).Concat(always)
            .Where(place => !pack.Has(place.Item2))
            .Select(static place => new Fault("lessons.json", place.Item1, $"there is no file {place.Item2}"));
    }

    private static string IconOf(JToken activity) =>
        (activity["subtype"] is { } subtype ? $"{activity["type"]}_{subtype}" : $"{activity["type"]}").ToLowerInvariant();
}
