using Kivo.Server.Accounts;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// Adds up all files of a family that can still be read: what any of them knows is there afterwards, and where they differ, the
/// newest one is right. Files that have gone on beside each other are added up each way by itself first.
/// </summary>
/// <param name="work">An empty folder.</param>
/// <param name="days">With the copies.</param>
/// <param name="damaged">Data of earlier accidents.</param>
internal sealed class FileSum(string work, GoodDays days, IReadOnlyList<string> damaged)
{
    /// <param name="now">The data themselves.</param>
    /// <param name="saved">Where the sum is to be.</param>
    /// <returns>Its edition.</returns>
    public int Make(string now, string saved)
    {
        var layers = OpenAll(now);
        try
        {
            var ways = WaysOf(layers);
            AddUp(ways.FirstOrDefault() ?? [], saved);
            foreach (var (i, way) in ways.Skip(1).Index())
            {
                var beside = Path.Combine(work, $"way-{i}");
                AddUp(way, beside);
                using var layer = Layer.Open(beside, uncounted: 0);
                using var sum = OpenUnbound(saved);
                layer!.LayBeside(sum); // It was written a moment ago.
            }

            using var data = OpenUnbound(saved);
            if (ways.Count > 1)
            {
                using var people = new Data(data);
                Families.Unite(people);
            }

            LostRows.BringBack(data);
            var edition = Math.Max(days.Newest, layers.Select(static layer => layer.Past.Edition).DefaultIfEmpty().Max()) + 1;
            Past.Join(data, layers.Select(static layer => layer.Past), edition);
            Past.JoinLeftBehind(data, [.. ways.Select(EndOf).OfType<Past>()]);
            DataFile.SetEdition(data, edition);
            // One file, without a log beside it.
            DataFile.Run(data, "PRAGMA journal_mode = DELETE");
            return edition;
        }
        finally
        {
            layers.ForEach(static layer => layer.Dispose());
        }
    }

    /// <summary>More than one where an older or a foreign log lies beside the file.</summary>
    /// <param name="source">The file. It may be gone, and its log not.</param>
    /// <param name="copy">Where it can be opened.</param>
    /// <param name="uncounted">Its edition, if it has none.</param>
    /// <param name="copies">Of the family's data, of which one may complete the log.</param>
    public static IEnumerable<Layer?> Open(string source, string copy, int uncounted, IReadOnlyList<string> copies)
    {
        // What the disk has lost can't be read. Where only the work has no room, copying says so.
        var (log, hasFile) = (source + "-wal", DataFile.WhyUnreadable(source) is null);
        if (hasFile)
        {
            File.Copy(source, copy);
        }

        if (DataFile.WhyUnreadable(log) is not null)
        {
            return hasFile ? [Layer.Open(copy, uncounted)] : [];
        }

        if (!hasFile)
        {
            return [OpenLog(log, copy, copies)];
        }

        var alone = copy + "-alone";
        File.Copy(source, alone);
        File.Copy(log, copy + "-wal");
        var isOlder = DataFile.IsOlderThanItsLog(copy);
        var (old, both) = (Layer.Open(alone, uncounted), Layer.Open(copy, uncounted));
        if (!isOlder && both is { IsWhole: true } && (old is null || both.Past.Continued.Knows(old.Past)))
        {
            old?.Dispose();
            return [both];
        }

        if (OpenLog(log, copy, copies) is { } own)
        {
            both?.Dispose();
            return [old, own];
        }

        both?.Subtract(alone);
        return [old, both];
    }

    /// <summary>
    /// The file to which a log belongs is damaged, or another one lies in its place. But a copy from the time of the log is the same,
    /// page by page: together they are all that was there in the end.
    /// </summary>
    private static Layer? OpenLog(string log, string work, IReadOnlyList<string> copies)
    {
        foreach (var (i, copy) in copies.Index().Where(static copy => DataFile.WhyUnreadable(copy.Item) is null))
        {
            var file = $"{work}-with-copy-{i}";
            File.Copy(copy, file);
            File.Copy(log, file + "-wal");
            var layer = DataFile.IsOlderThanItsLog(file) ? null : Layer.Open(file, uncounted: 0);
            if (layer is { IsWhole: true } && layer.Past.Knows(Past.OfCopy(copy)))
            {
                return layer;
            }

            layer?.Dispose();
        }

        return null;
    }

    private static void AddUp(List<Layer> way, string saved)
    {
        // All of them are laid over it, itself too. So it only has to know the tables, also those of a newer game.
        way.Where(static layer => layer.IsWhole).OrderBy(static layer => layer.Steps).LastOrDefault()?.CopyTo(saved);
        using var data = OpenUnbound(saved);
        way.ForEach(layer => layer.LayOver(data));
    }

    /// <summary>A row may come before the one to which it belongs.</summary>
    private static SqliteConnection OpenUnbound(string file)
    {
        var data = DataFile.Open(file);
        DataFile.Run(data, "PRAGMA foreign_keys = OFF");
        return data;
    }

    /// <summary>
    /// Files that have gone on from each other are one way, the newest last, without what parents have left behind. Usually there
    /// is only one. What was left behind has a way again where its file lies in the place of the data.
    /// </summary>
    /// <param name="layers">The newest first.</param>
    private static List<List<Layer>> WaysOf(List<Layer> layers)
    {
        var ways = new List<List<Layer>>();
        foreach (var layer in layers)
        {
            var own = ways.Where(way => way[^1].Past.Continued.Knows(layer.Past) || way[^1].Past.HasLeft(layer.Past)).ToList();
            var wanted = own.Where(way => EndOf(way)?.HasLeft(layer.Past) != true).ToList();
            if (own.Count == 0 || (layer.IsInPlace && wanted.Count == 0))
            {
                ways.Insert(0, [layer]);
            }

            wanted.ForEach(way => way.Insert(0, layer));
        }

        return ways;
    }

    /// <summary>As its newest file tells that can still do so.</summary>
    private static Past? EndOf(List<Layer> way) => way.FindLast(static layer => layer.Past.IsReadable)?.Past;

    /// <summary>The newest first.</summary>
    private List<Layer> OpenAll(string now)
    {
        var inPlace = OpenThose([(now, days.Uncounted)], "now");
        inPlace.ForEach(static layer => layer.IsInPlace = true);
        var others = days.Copies.Select(static copy => (copy, GoodDays.EditionOf(copy))).Concat(damaged.Select(static old => (old, 0)));
        var layers = inPlace.Concat(OpenThose(others, "other"));
        return [.. layers.OrderByDescending(static layer => layer.Past.Edition).ThenByDescending(static layer => layer.IsWhole)];
    }

    private List<Layer> OpenThose(IEnumerable<(string File, int Uncounted)> sources, string name) =>
        [.. sources.SelectMany((source, i) => Open(source.File, Path.Combine(work, $"{name}-{i}"), source.Uncounted, days.Copies)).OfType<Layer>()];
}
