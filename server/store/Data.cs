using System.Globalization;
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// The data within one call. Values stand in the text as <c>{value}</c> and travel as parameters, never as text.
/// </summary>
internal sealed class Data(SqliteConnection connection) : IDisposable
{
    private readonly Dictionary<string, SqliteCommand> _prepared = [];

    public SqliteTransaction? Transaction { get; set; }

    /// <summary>Rows changed since the file was opened; grows when a call wrote something.</summary>
    public int Changes => SQLitePCL.raw.sqlite3_total_changes(connection.Handle);

    /// <summary>A damaged message is an empty one: the child's name may be lost, and not all that hangs on it.</summary>
    public static T Read<T>(MessageParser<T> parser, SqliteDataReader row, int column) where T : IMessage<T>, new()
    {
        try
        {
            return row[column] is byte[] bytes ? parser.ParseFrom(bytes) : new T();
        }
        catch (InvalidProtocolBufferException)
        {
            return new T();
        }
    }

    public void Do(FormattableString sql) => Command(sql).ExecuteNonQuery();

    public T? First<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        using var rows = Command(sql).ExecuteReader();
        return rows.Read() ? read(rows) : default;
    }

    public List<T> All<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        using var rows = Command(sql).ExecuteReader();
        var found = new List<T>();
        while (rows.Read())
        {
            found.Add(read(rows));
        }

        return found;
    }

    public void Dispose()
    {
        foreach (var command in _prepared.Values)
        {
            command.Dispose();
        }
    }

    private SqliteCommand Command(FormattableString sql)
    {
        if (!_prepared.TryGetValue(sql.Format, out var command))
        {
            var names = Enumerable.Range(0, sql.ArgumentCount).Select(i => $"@{i}").ToArray<object?>();
            command = connection.CreateCommand();
            command.CommandText = string.Format(CultureInfo.InvariantCulture, sql.Format, names);
            foreach (var name in names)
            {
                command.Parameters.Add(new SqliteParameter((string)name!, null));
            }

            _prepared.Add(sql.Format, command);
        }

        for (var i = 0; i < sql.ArgumentCount; i++)
        {
            command.Parameters[i].Value = sql.GetArgument(i) switch
            {
                null => DBNull.Value,
                IMessage message => message.ToByteArray(),
                var value => value,
            };
        }

        command.Transaction = Transaction;
        return command;
    }
}
