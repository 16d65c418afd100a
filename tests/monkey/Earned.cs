using Microsoft.Data.Sqlite;

namespace Kivo.Monkey;

/// <summary>What the family has earned, as it is kept. Grows and never shrinks.</summary>
internal sealed record Earned(long Stars, long Results, long Chests, long Children)
{
    public static Earned Read(string dataFolder)
    {
        var file = Path.Combine(dataFolder, "service", "family.db");
        if (!File.Exists(file))
        {
            return new(0, 0, 0, 0);
        }

        using var database = new SqliteConnection($"Data Source={file};Mode=ReadOnly;Pooling=False");
        database.Open();
        using var question = database.CreateCommand();
        question.CommandText = """
            SELECT (SELECT coalesce(sum(stars), 0) FROM results), (SELECT count(*) FROM results),
                (SELECT count(*) FROM prizes), (SELECT count(*) FROM profiles)
            """;
        using var answer = question.ExecuteReader();
        answer.Read();
        return new(answer.GetInt64(0), answer.GetInt64(1), answer.GetInt64(2), answer.GetInt64(3));
    }

    public bool HasAllOf(Earned before) =>
        Stars >= before.Stars && Results >= before.Results && Chests >= before.Chests && Children >= before.Children;
}
