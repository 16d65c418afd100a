using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace ContentPack.Building;

/// <summary>Makes the files of a pack on all processors, and only those that changed since the last time.</summary>
public sealed class Workshop(string folder, Action<string> tell)
{
    private const string Ledger = ".recipes.json";
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(3);

    // Another builder may make other files of the same recipe.
    private static readonly string Builder = typeof(Workshop).Module.ModuleVersionId.ToString();

    private readonly Lock _lock = new();

    /// <returns>How many files were made.</returns>
    public int Make(IReadOnlyCollection<Product> products)
    {
        var wanted = products.ToDictionary(static product => product.Path, static product => Print(product));
        var made = ReadLedger();
        foreach (var old in made.Keys.Where(path => !wanted.ContainsKey(path)))
        {
            File.Delete(Path.Combine(folder, old));
        }

        made = made.Where(file => wanted.GetValueOrDefault(file.Key) == file.Value && File.Exists(Path.Combine(folder, file.Key)))
            .ToDictionary();
        var open = products.Where(product => !made.ContainsKey(product.Path)).OrderByDescending(static product => product.IsSlow).ToArray();
        if (open.Length == 0)
        {
            return 0;
        }

        // What is being made again counts as missing until it is there, also when this run is stopped.
        WriteLedger(made);
        try
        {
            MakeAll(open, wanted, made);
        }
        finally
        {
            WriteLedger(made);
        }

        return open.Length;
    }

    private static string Print(Product product) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Builder + product.Recipe)));

    private void MakeAll(Product[] open, Dictionary<string, string> wanted, Dictionary<string, string> made)
    {
        var done = 0;
        var watch = Stopwatch.StartNew();
        try
        {
            // One by one: a slow film must not hold back the files behind it.
            Parallel.ForEach(Partitioner.Create(open, EnumerablePartitionerOptions.NoBuffering), product =>
            {
                Write(Path.Combine(folder, product.Path), product.Make());
                lock (_lock)
                {
                    made[product.Path] = wanted[product.Path];
                    done++;
                    if (watch.Elapsed > Pause)
                    {
                        tell($"{done} of {open.Length} files made");
                        watch.Restart();
                    }
                }
            });
        }
        catch (AggregateException e) when (e.InnerExceptions is [var first, ..])
        {
            throw first is SourceException ? first : new SourceException(folder, "", first.ToString());
        }
    }

    private static void Write(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!); // Every product lies in the pack's folder.
        File.WriteAllBytes(path + ".part", bytes);
        File.Move(path + ".part", path, overwrite: true);
    }

    private Dictionary<string, string> ReadLedger()
    {
        var path = Path.Combine(folder, Ledger);
        try
        {
            return File.Exists(path) ? JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(path)) ?? [] : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private void WriteLedger(Dictionary<string, string> made) =>
        Write(Path.Combine(folder, Ledger), Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(made, Formatting.Indented)));
}
