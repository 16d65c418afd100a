using System.Globalization;
using System.Text.RegularExpressions;
using ContentPack.Building;
using ContentPack.Stage;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Games.Songs;

/// <summary>Makes the film of a song, as stages.yaml has it: whoever is there dances on the beat, and what is sung happens as it is sung.</summary>
internal sealed partial class SongStaging(FilmStock stock, string id, string script)
{
    public const string File = "games/songs/stages.yaml";

    // Above the line that is sung.
    private const float Ground = 236;
    private const int MostLarge = 3;
    private const double TidySeconds = 0.3;

    private readonly Troupe _troupe = new(stock, $"content/{File}")
    {
        Ground = Ground,
        Rest = "dance",
        FriendSize = CountFriends(script) > MostLarge ? 0.76f : 1,
    };

    public JObject Write(byte[] recording, double seconds, string environment)
    {
        var rows = script.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        Follow(rows[0], 0, isFirst: true);
        var acts = rows.Skip(1).Select(static row => row.Split(" | ")).ToLookup(static row => row[0], static row => row[1..]);
        var lines = SungLine.ReadAll(recording);
        if (acts.FirstOrDefault(act => lines.All(line => line.Text != act.Key)) is { } unknown)
        {
            throw Mistake(unknown.Key, "nobody sings this line");
        }

        var times = new Dictionary<string, int>();
        foreach (var line in lines)
        {
            var time = times[line.Text] = times.GetValueOrDefault(line.Text) + 1;
            var ways = acts[line.Text].ToArray();
            var way = ways.ElementAtOrDefault(time - 1) ?? ways.LastOrDefault() ?? [];
            foreach (var (at, orders) in way.SelectMany(act => Place(act, line)).OrderBy(static act => act.At))
            {
                Follow(orders, at, isFirst: false);
            }

            if (_troupe.FindMissing(line.Text, line.Last) is [var missing, ..])
            {
                throw Mistake(line.Text, $"this is sung, but {missing.What}: let it be seen");
            }
        }

        var remark = SpokenWord.ReadRemark(recording, "beats") ?? "";
        double[] beats = [.. remark.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static beat => double.Parse(beat, CultureInfo.InvariantCulture))];
        if (beats.Length > 0)
        {
            foreach (var friend in _troupe.Actors.Where(static actor => actor.IsFriend && !actor.IsGone && actor.Gesture != "sleep").ToArray())
            {
                _troupe.Direct($"{friend.Name} waves", beats[^1], isFirst: false);
            }
        }

        var film = new JObject
        {
            ["seconds"] = Math.Round(seconds, 2),
            ["ground"] = stock.ShareGround(environment, _troupe),
            ["beats"] = new JArray(beats),
            ["sung"] = new JArray(lines.SelectMany(static line => line.Words).Select(static word => Math.Round(word.Second, 2))),
            ["room"] = _troupe.Room,
            ["actors"] = new JArray(_troupe.Write()),
        };
        if (_troupe.Camera.Views is { } views)
        {
            film["views"] = views;
        }

        return film;
    }

    /// <summary>Those who are there from the beginning.</summary>
    private static int CountFriends(string script) =>
        script.Split('\n')[0].Split(", ").Count(static order => StageActor.IsFriendsName(order.Split(' ')[0]));

    private static string Plain(string word) => new([.. word.ToLowerInvariant().Where(char.IsLetterOrDigit)]);

    /// <summary>"knock: package hops" happens at each knock of the line, "knock 2: ..." only at the second one.</summary>
    private IEnumerable<(double At, string Orders)> Place(string act, SungLine line)
    {
        if (Cue().Match(act) is not { Success: true } cue)
        {
            return [(line.First - TidySeconds, act)];
        }

        var (word, number) = (cue.Groups["word"].Value, cue.Groups["number"].Value);
        var found = line.Words.Where(sung => Plain(sung.Text) == word).ToArray();
        if (number.Length > 0)
        {
            found = [.. found.Skip(int.Parse(number, CultureInfo.InvariantCulture) - 1).Take(1)];
        }

        return found.Length > 0
            ? found.Select(sung => ((double)sung.Second, cue.Groups["orders"].Value))
            : throw Mistake(act, $"\"{line.Text}\" has no such word");
    }

    private void Follow(string orders, double at, bool isFirst)
    {
        foreach (var order in orders.Split(',', StringSplitOptions.TrimEntries))
        {
            _troupe.Direct(order, at, isFirst);
        }
    }

    private SourceException Mistake(string entry, string rule) => new($"content/{File}", $"{id}, \"{entry}\"", rule);

    [GeneratedRegex("^(?<word>[a-z']+)( (?<number>[0-9]))?: (?<orders>.+)$")]
    private static partial Regex Cue();
}
