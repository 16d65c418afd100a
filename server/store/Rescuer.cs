using System.Globalization;

namespace Kivo.Server.Store;

/// <summary>
/// Makes new data out of all files that can still be read: what any of them knows is there afterwards, and where they differ, the
/// newest one is right. The old data leave their place only when the new ones are complete, so what breaks off is done anew at
/// the next start.
/// </summary>
internal sealed class Rescuer(string file, GoodDays days, TimeProvider clock)
{
    private const string OldName = "family-damaged-";

    private readonly string _folder = Path.GetDirectoryName(file)!; // A file's name with its folder.

    /// <summary>New data that are complete, but not in their place yet.</summary>
    private string Complete => Path.Combine(_folder, "family-rescued.db");

    /// <summary>Stays until the parents have said how to go on: where the old data are kept, and the edition of the new ones.</summary>
    private string Question => Path.Combine(_folder, "question-to-parents");

    private IReadOnlyList<string> Damaged => Directory.GetFiles(_folder, $"{OldName}*.db");

    /// <summary>The parents haven't answered yet.</summary>
    public bool IsAsking => File.Exists(Question);

    /// <summary>What they can choose is older than this edition. 0 where there is nothing to ask.</summary>
    public int Asked => !IsAsking ? 0 : int.TryParse(File.ReadAllLines(Question).ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var edition) ? edition : int.MaxValue;

    /// <summary>Null where there were none.</summary>
    public string? OldData => IsAsking && File.ReadAllLines(Question).FirstOrDefault() is { } kept && kept.StartsWith(OldName, StringComparison.Ordinal) ? Path.Combine(_folder, kept) : null;

    /// <summary>Whether the data are gone or empty, and others know of them.</summary>
    public bool AreMissing => (!File.Exists(file) || new FileInfo(file).Length == 0) && (days.Copies.Count > 0 || Damaged.Count > 0);

    public void ForgetQuestion() => File.Delete(Question);

    /// <summary>What an earlier start has begun.</summary>
    public void Finish()
    {
        if (File.Exists(Complete))
        {
            PutInPlace();
        }
    }

    public void Replace()
    {
        var work = Path.Combine(_folder, "rescue");
        Delete(work);
        Directory.CreateDirectory(work);
        try
        {
            var saved = Path.Combine(work, "saved");
            var edition = AddUp(work, saved);
            File.WriteAllLines(Question, [File.Exists(file) ? FreeName() : "", edition.ToString(CultureInfo.InvariantCulture)]);
            File.Move(saved, Complete, overwrite: true);
            PutInPlace();
        }
        finally
        {
            Delete(work);
        }
    }

    /// <summary>May have broken off anywhere before.</summary>
    private void PutInPlace()
    {
        var old = OldData ?? Path.Combine(_folder, FreeName());
        // The newest changes may still stand in the log beside the file: they belong together.
        foreach (var ending in new[] { "", "-wal", "-shm" })
        {
            if (File.Exists(file + ending))
            {
                File.Move(file + ending, old + ending, overwrite: false);
            }
        }

        File.Move(Complete, file);
    }

    private string FreeName()
    {
        var today = clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        // Of a file that was deleted, the log alone was kept.
        return Enumerable.Range(1, int.MaxValue).Select(number => $"{OldName}{today}-{number:00}.db").First(name => Directory.GetFiles(_folder, $"{name}*").Length == 0);
    }

    /// <returns>The edition of the sum.</returns>
    private int AddUp(string work, string saved)
    {
        var layers = OpenAll(work);
        try
        {
            // All of them are laid over it, itself too. So it only has to know the tables.
            layers.LastOrDefault(static layer => layer.IsWhole)?.CopyTo(saved);
            using var data = DataFile.Open(saved);
            DataFile.Run(data, "PRAGMA foreign_keys = OFF");
            layers.ForEach(layer => layer.LayOver(data));
            LostRows.BringBack(data);
            var edition = Math.Max(days.Newest, layers.Count > 0 ? layers[^1].Edition : 0) + 1;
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

    /// <summary>The newest last, without what parents have left behind.</summary>
    private List<Layer> OpenAll(string work)
    {
        var all = days.Copies.Select(static copy => (File: copy, Uncounted: GoodDays.EditionOf(copy)))
            .Concat(Damaged.Select(static old => (File: old, Uncounted: 0)))
            .Append((File: file, Uncounted: days.Uncounted))
            .Where(static source => File.Exists(source.File))
            .SelectMany((source, i) => Open(source.File, Path.Combine(work, $"{i}"), source.Uncounted)).OfType<Layer>()
            .OrderByDescending(static layer => layer.Edition).ThenByDescending(static layer => layer.IsWhole)
            .ToList();
        var (layers, leftBehind) = (new List<Layer>(), new List<LeftBehind>());
        foreach (var layer in all)
        {
            if (leftBehind.Exists(stretch => stretch.Has(layer.Edition)))
            {
                layer.Dispose();
                continue;
            }

            layers.Insert(0, layer);
            leftBehind.AddRange(layer.LeftBehind);
        }

        return layers;
    }

    private static IEnumerable<Layer?> Open(string source, string copy, int uncounted)
    {
        try
        {
            using var readable = File.OpenRead(source);
            readable.CopyTo(Stream.Null);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return []; // The disk has lost it. Where only the work has no room, the next line says so.
        }

        File.Copy(source, copy);
        if (!File.Exists(source + "-wal"))
        {
            return [Layer.Open(copy, uncounted)];
        }

        File.Copy(source + "-wal", copy + "-wal");
        if (!DataFile.IsOlderThanItsLog(copy))
        {
            return [Layer.Open(copy, uncounted)];
        }

        var alone = copy + "-alone";
        File.Copy(source, alone);
        var (old, mixture) = (Layer.Open(alone, uncounted), Layer.Open(copy, uncounted));
        mixture?.Subtract(alone);
        return [old, mixture];
    }

    private static void Delete(string folder)
    {
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
