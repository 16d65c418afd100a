using Kivo.Server.Store;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Tests;

/// <summary>A family's file outlives every version of the game.</summary>
public class StepTests
{
    [Fact]
    public async Task A_file_of_the_first_games_opens_with_all_it_holds()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        var (tickets, position) = (await family.Tickets(), await family.Position());
        await family.Service.DisposeAsync();

        // Their copies were numbered by days, and they knew of no edition.
        var copies = Path.Combine(family.DataFolder, "good-days");
        Directory.GetFiles(copies).ToList().ForEach(File.Delete);
        var file = Path.Combine(family.DataFolder, "family.db");
        var newer = Path.Combine(family.DataFolder, "newer.db");
        File.Move(file, newer);
        var tables = Read(newer, "SELECT sql FROM sqlite_master WHERE sql IS NOT NULL ORDER BY name");
        Do(file, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "first-games.sql")) + "PRAGMA user_version = 1");
        foreach (var table in Read(file, "SELECT name FROM sqlite_master WHERE type = 'table'"))
        {
            var columns = string.Join(", ", Read(file, $"SELECT name FROM pragma_table_info('{table}')"));
            Do(file, $"ATTACH '{newer}' AS newer; INSERT INTO {table} SELECT {columns} FROM newer.{table}");
        }

        File.Copy(file, Path.Combine(copies, "0012-2030-05-31.db"));

        await family.StartService();
        Assert.Equal((tickets, position), (await family.Tickets(), await family.Position()));
        Assert.Empty(family.Log);
        await family.Service.DisposeAsync();
        Assert.Equal(tables, Read(file, "SELECT sql FROM sqlite_master WHERE sql IS NOT NULL ORDER BY name"));
    }

    /// <summary>Two groups add a table each, and somebody played in between.</summary>
    [Fact]
    public async Task A_file_played_with_other_steps_gets_those_it_lacks_and_keeps_the_others()
    {
        await using var family = await Family.Start();
        await family.Service.DisposeAsync();
        var file = Path.Combine(family.DataFolder, "family.db");
        Do(file, """
            DROP TABLE hamsters;
            DROP TABLE hamster_homes;
            DELETE FROM steps WHERE name LIKE 'hamster/%';
            CREATE TABLE songs (name TEXT);
            INSERT INTO songs VALUES ('heard');
            INSERT INTO steps VALUES ('songs/2100-01-01-0000-songs');
            """);

        await family.StartService();
        await family.Call<PsHamster.InitializeResponse>(new PsHamster.InitializeRequest { ProfileUuid = family.Child });
        Assert.Empty(family.Log);
        await family.Service.DisposeAsync();
        Assert.Equal(["heard"], Read(file, "SELECT name FROM songs"));
    }

    /// <summary>Its newest rows couldn't be brought back where data were damaged, or would take the place of others.</summary>
    [Theory]
    [InlineData("CREATE TABLE toys (name TEXT)", "toys has no PRIMARY KEY")]
    [InlineData("CREATE TABLE toys (id INTEGER PRIMARY KEY, name TEXT)", "toys.id has to be called \"number\"")]
    public void A_new_table_whose_rows_could_be_lost_is_refused(string table, string message)
    {
        using var data = DataFile.Connect(":memory:");
        DataFile.Run(data, table);
        Assert.Contains(message, Assert.Throws<InvalidOperationException>(() => DataFile.Upgrade(data)).Message);
    }

    [Fact]
    public void Every_step_says_when_it_comes() =>
        Assert.All(Steps.All, static step => Assert.Matches(@"^[a-z]+/20\d\d-[01]\d-[0-3]\d-[0-2]\d[0-5]\d-[a-z-]+$", step));

    internal static void Do(string file, string sql) => Read(file, sql);

    private static List<string> Read(string file, string sql)
    {
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        using var rows = command.ExecuteReader();
        var found = new List<string>();
        while (rows.Read())
        {
            found.Add(rows.GetString(0));
        }

        return found;
    }
}
