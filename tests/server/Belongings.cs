using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Tests;

/// <summary>
/// All that the children of a family own, as it stands in their files. What only grows is there as soon as one file knows it; of
/// what changes, such as names and tickets, the newest file is right.
/// </summary>
public sealed class Belongings
{
    /// <summary>What can be won and never gets less.</summary>
    private static readonly string[] Growing =
    [
        "SELECT 'stars of ' || profile || ' in ' || lesson || ' ' || activity, stars FROM results",
        "SELECT 'stars of ' || profile || ' in the town, ' || activity, stars FROM free_play",
        "SELECT 'chest of ' || profile || ' in ' || lesson, 1 FROM prizes",
        "SELECT 'child ' || uuid, 1 FROM profiles",
        "SELECT 'pet ' || uuid || ' of ' || profile || ', ' || kind || color, 1 FROM pets",
        "SELECT 'hamster ' || uuid || ' of ' || profile || ', ' || color, 1 FROM hamsters",
        "SELECT 'mazes of ' || profile, mazes FROM hamster_homes",
    ];

    private static readonly string[] Changing =
    [
        "SELECT 'tickets of ' || uuid, tickets FROM profiles",
        "SELECT 'name and face of ' || uuid, hex(details) FROM profiles",
        "SELECT 'place of ' || uuid, lesson || landing FROM profiles",
        "SELECT 'name of pet ' || uuid, name FROM pets",
        "SELECT 'name of hamster ' || uuid, name FROM hamsters",
    ];

    private readonly Dictionary<string, long> _growing = [];
    private readonly Dictionary<string, string> _changing = [];

    /// <summary>What those of the files know that can be read from beginning to end.</summary>
    /// <param name="files">Data and copies of them.</param>
    /// <param name="age">Tells of an open file how new it is.</param>
    public static Belongings Of(IEnumerable<string> files, Func<SqliteConnection, long> age)
    {
        var sum = new Belongings();
        var copy = Directory.CreateTempSubdirectory("readable").FullName;
        var known = new List<(long Age, Belongings Belongings)>();
        foreach (var (i, file) in files.Index())
        {
            foreach (var ending in new[] { "", "-wal" }.Where(ending => File.Exists(file + ending)))
            {
                File.Copy(file + ending, Path.Combine(copy, $"{i}{ending}"));
            }

            if (Read(Path.Combine(copy, $"{i}"), age) is { } found)
            {
                known.Add(found);
            }
        }

        Directory.Delete(copy, recursive: true);
        foreach (var (_, belongings) in known.OrderBy(static one => one.Age))
        {
            foreach (var (what, much) in belongings._growing)
            {
                sum._growing[what] = Math.Max(much, sum._growing.GetValueOrDefault(what));
            }

            foreach (var (what, how) in belongings._changing)
            {
                sum._changing[what] = how;
            }
        }

        return sum;
    }

    /// <summary>Somebody has played elsewhere, so the last word on names and tickets is made of two.</summary>
    public void ForgetWhatChanges() => _changing.Clear();

    /// <summary>Empty where nothing is.</summary>
    /// <param name="later">What is there now.</param>
    /// <param name="life">All that ever was, in its order: something newer than this is as good.</param>
    public string MissingIn(Belongings later, IReadOnlyList<Belongings> life)
    {
        return string.Join("; ", _growing.Where(one => later._growing.GetValueOrDefault(one.Key) < one.Value).Select(static one => $"{one.Key}: {one.Value}")
            .Concat(_changing.Where(one => !IsAsNew(one.Key, one.Value)).Select(one => $"{one.Key}: {one.Value}, not {later._changing.GetValueOrDefault(one.Key)}")));

        bool IsAsNew(string what, string value)
        {
            var values = life.Select(then => then._changing.GetValueOrDefault(what)).ToList();
            return values.LastIndexOf(later._changing.GetValueOrDefault(what) ?? "lost") >= values.IndexOf(value);
        }
    }

    private static (long Age, Belongings Belongings)? Read(string file, Func<SqliteConnection, long> age)
    {
        try
        {
            using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
            connection.Open();
            if ((string?)Ask("PRAGMA integrity_check(1)").Single().What != "ok")
            {
                return null;
            }

            var found = new Belongings();
            Growing.SelectMany(Ask).ToList().ForEach(one => found._growing[one.What] = long.Parse(one.Value, CultureInfo.InvariantCulture));
            Changing.SelectMany(Ask).ToList().ForEach(one => found._changing[one.What] = one.Value);
            return (age(connection), found);

            List<(string What, string Value)> Ask(string sql)
            {
                using var command = connection.CreateCommand();
                command.CommandText = sql;
                using var rows = command.ExecuteReader();
                var answers = new List<(string, string)>();
                while (rows.Read())
                {
                    answers.Add((rows.GetString(0), rows.FieldCount > 1 ? rows.GetString(1) : ""));
                }

                return answers;
            }
        }
        catch (SqliteException)
        {
            return null;
        }
    }
}
