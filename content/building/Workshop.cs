using System.Collections.Concurrent;
using System.Diagnostics;

namespace ContentPack.Building;

/// <summary>Makes the files of a pack on all processors, and only those that changed since the last time.</summary>
public sealed class Workshop(string folder, Action<string> tell)
{
    /// <summary>Each holds some large pictures. So many stay below 2 GB together, which the smallest laptops have to spare.</summary>
    public const int MostAtOnce = 6;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(3);

    private readonly Lock _lock = new();

    /// <returns>How many files were made.</returns>
    /// <exception cref="SourceException">Two makers want the same file, or one of them found a mistake.</exception>
    public int Make(IReadOnlyCollection<Product> products)
    {
        if (products.CountBy(static product => product.Path).FirstOrDefault(static file => file.Value > 1).Key is { } twice)
        {
            throw new SourceException(twice, "", "two entries would both write this file; each activity needs a number of its own");
        }

        var ledger = new Ledger(folder);
        var open = products.AsParallel().AsOrdered().Where(product => !ledger.IsReady(product)).ToArray();
        foreach (var old in ledger.Files.Except(products.Select(static product => product.Path)).ToArray())
        {
            Delete(Path.Combine(folder, old));
            ledger.Remove(old);
        }

        if (open.Length == 0)
        {
            return 0;
        }

        // What is being made again counts as missing until it is there, also when this run is stopped.
        foreach (var product in open)
        {
            ledger.Begin(product);
        }

        ledger.Save();
        try
        {
            MakeAll(open, ledger);
        }
        finally
        {
            ledger.Save();
        }

        return open.Length;
    }

    /// <summary>With the folders that nothing is left in. The pack's own keeps the list of recipes.</summary>
    private static void Delete(string path)
    {
        File.Delete(path);
        var place = Path.GetDirectoryName(path);
        while (Directory.Exists(place) && !Directory.EnumerateFileSystemEntries(place).Any())
        {
            Directory.Delete(place);
            place = Path.GetDirectoryName(place);
        }
    }

    private static void Write(string path, byte[] bytes)
    {
        if (File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(bytes))
        {
            return; // Whatever was built from this file stays as new as it is.
        }

        Directory.CreateDirectory(Path.GetDirectoryName(path)!); // Every product lies in the pack's folder.
        File.WriteAllBytes(path + ".part", bytes);
        File.Move(path + ".part", path, overwrite: true);
    }

    private void MakeAll(Product[] open, Ledger ledger)
    {
        var done = 0;
        var watch = Stopwatch.StartNew();
        try
        {
            // One by one: a slow file must not hold back those behind it. Nor are more begun because they are slow, as they would be
            // without a limit.
            var workers = new ParallelOptions { MaxDegreeOfParallelism = Math.Min(Environment.ProcessorCount, MostAtOnce) };
            Parallel.ForEach(Partitioner.Create(open, EnumerablePartitionerOptions.NoBuffering), workers, product =>
            {
                Write(Path.Combine(folder, product.Path), product.Make());
                lock (_lock)
                {
                    ledger.Add(product);
                    done++;
                    if (watch.Elapsed > Pause)
                    {
                        tell($"{done} of {open.Length} files made");
                        ledger.Save(); // Somebody may close the window, and the next run goes on from here.
                        watch.Restart();
                    }
                }
            });
        }
        catch (AggregateException e) when (e.InnerExceptions is [var first, ..])
        {
            throw first is SourceException ? first : NotReadyException.Behind(first) ?? (Exception)new SourceException(folder, "", first.ToString());
        }
    }
}
