using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// Puts the sum of all files into the place of data that are damaged, gone, or know less than others. The old data leave their place
/// only when the new ones are complete, so what breaks off is done anew at the next start. The parents are asked how to go on.
/// </summary>
internal sealed class Rescuer(string file, GoodDays days, TimeProvider clock)
{
    private const string OldName = "family-damaged-";
    private const string Found = "found";
    private const int Looks = 3;

    private readonly string _folder = Path.GetDirectoryName(file)!; // A file's name with its folder.

    /// <summary>New data that are complete, but not in their place yet.</summary>
    private string Complete => Path.Combine(_folder, "family-rescued.db");

    /// <summary>
    /// Stays until the parents have said how to go on: where the old data are kept, the edition of the new ones, whether nothing was
    /// damaged, and the copy of the file that was put in the place of the data.
    /// </summary>
    private string Question => Path.Combine(_folder, "question-to-parents");

    private string Work => Path.Combine(_folder, "rescue");

    private FileSum Sum => new(Work, days, Damaged);

    private IReadOnlyList<string> Damaged => Directory.GetFiles(_folder, $"{OldName}*.db");

    /// <summary>The parents haven't answered yet.</summary>
    public bool IsAsking => File.Exists(Question);

    /// <summary>What they can choose is older than this edition. 0 where there is nothing to ask.</summary>
    public int Asked => !IsAsking ? 0
        : int.TryParse(LineOfQuestion(1), CultureInfo.InvariantCulture, out var edition) ? edition
        : int.MaxValue;

    /// <summary>Null where there were none.</summary>
    public string? OldData =>
        LineOfQuestion(0) is { } kept && kept.StartsWith(OldName, StringComparison.Ordinal) ? Path.Combine(_folder, kept) : null;

    /// <summary>Nothing was damaged: the family has played with other files, too.</summary>
    public bool HasFound => LineOfQuestion(2) == Found;

    /// <summary>The copy of the file that was put in the place of the data; null where there was none.</summary>
    public string? PutBack => LineOfQuestion(3);

    /// <summary>Whether the data are gone, empty or on a broken part of the disk, and others know of them.</summary>
    public bool AreMissing => AreLost && (days.Copies.Count > 0 || Damaged.Count > 0);

    /// <summary>
    /// Whether the log of other data lies beside the file, as when somebody brings back a backup after the power went, or a file that
    /// has been elsewhere. Whoever opened them together would get a mixture.
    /// </summary>
    public bool HasForeignLog => File.Exists(file) && File.Exists(file + "-wal")
        && Enumerable.Range(0, Looks).All(_ => LooksForeign()); // Another game may be writing, and only one look go wrong.

    /// <summary>Whoever tried to open them then would lose their log, too. Data that the family may not read are not lost.</summary>
    private bool AreLost => DataFile.WhyUnreadable(file) is IOException || new FileInfo(file) is { Exists: true, Length: 0 }
        || (File.Exists(file + "-wal") && DataFile.WhyUnreadable(file + "-wal") is IOException);

    public void ForgetQuestion() => File.Delete(Question);

    /// <summary>What an earlier start has begun.</summary>
    public void Finish()
    {
        Delete(Work);
        if (File.Exists(Complete))
        {
            PutInPlace();
        }
    }

    /// <summary>Of data that are damaged or gone, or have the log of others beside them.</summary>
    public void Replace() => InWork(() =>
    {
        var saved = Path.Combine(Work, "saved");
        var edition = Sum.Make(file, saved);
        using (var alone = OpenAlone())
        {
            // An earlier question names the place of other data.
            if (alone is null || IsAsking || HasMore(saved, alone))
            {
                Ask(File.Exists(file) ? FreeName() : "", edition, alone is null ? null : days.Keep(alone, Asked));
            }
        }

        File.Move(saved, Complete, overwrite: true);
        PutInPlace();
    });

    /// <summary>
    /// Nothing is damaged, but there are copies that the data don't know: somebody has played with another file of the family, or
    /// with an older game. The data get everything, in one step; what they were stays among the copies. The parents are asked only
    /// where it makes a difference to their children.
    /// </summary>
    public void Complement(SqliteConnection data) => InWork(() =>
    {
        var (now, saved) = (Path.Combine(Work, "now"), Path.Combine(Work, "saved"));
        var putBack = days.Keep(data, Asked);
        using (var copy = DataFile.Connect(now))
        {
            data.BackupDatabase(copy);
            DataFile.Run(copy, "PRAGMA journal_mode = DELETE");
        }

        var edition = Sum.Make(now, saved);
        if (HasMore(saved, data))
        {
            Ask("", edition, putBack);
        }

        using var sum = DataFile.Connect(saved);
        sum.BackupDatabase(data);
    });

    private bool LooksForeign()
    {
        var isForeign = false;
        try
        {
            InWork(() =>
            {
                var layers = FileSum.Open(file, Path.Combine(Work, "data"), days.Uncounted, []).ToList();
                isForeign = layers.Count > 1;
                layers.ForEach(static layer => layer?.Dispose());
            });
            return isForeign;
        }
        catch (IOException)
        {
            return DataFile.IsOlderThanItsLog(file); // There is no room for a closer look.
        }
    }

    /// <summary>Whether the sum makes a difference to the children.</summary>
    private static bool HasMore(string saved, SqliteConnection data)
    {
        using var sum = DataFile.Connect(saved);
        return !ChildrenIn(sum).SequenceEqual(ChildrenIn(data));
    }

    private static IReadOnlyList<ChildThen> ChildrenIn(SqliteConnection connection)
    {
        using var data = new Data(connection);
        return ChildThen.All(data);
    }

    /// <summary>
    /// After the power went, somebody has brought back a backup or a file that was elsewhere, or a program that keeps two computers
    /// alike has. Only the log of the other data lies beside it: by itself it is whole, and nothing was damaged.
    /// </summary>
    /// <returns>Null where this isn't so.</returns>
    private SqliteConnection? OpenAlone()
    {
        if (AreLost)
        {
            return null;
        }

        var alone = Path.Combine(Work, "alone");
        File.Copy(file, alone);
        try
        {
            return DataFile.Open(alone);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private string? LineOfQuestion(int number) => IsAsking ? File.ReadAllLines(Question).ElementAtOrDefault(number) : null;

    /// <summary>What is half written is no question.</summary>
    /// <param name="old">Where the old data will be kept.</param>
    /// <param name="edition">Of the new ones.</param>
    /// <param name="putBack">The copy of a whole file that was put in their place.</param>
    private void Ask(string old, int edition, string? putBack)
    {
        var unfinished = Path.Combine(Work, "question");
        File.WriteAllLines(unfinished, [old, edition.ToString(CultureInfo.InvariantCulture), putBack is null ? "" : Found, putBack ?? ""]);
        File.Move(unfinished, Question, overwrite: true);
    }

    private void InWork(Action deed)
    {
        Delete(Work);
        Directory.CreateDirectory(Work);
        try
        {
            deed();
        }
        finally
        {
            Delete(Work);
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
        var names = Enumerable.Range(1, int.MaxValue).Select(number => $"{OldName}{today}-{number:00}.db");
        // Of a file that was deleted, the log alone was kept.
        return names.First(name => Directory.GetFiles(_folder, $"{name}*").Length == 0);
    }

    private static void Delete(string folder)
    {
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
