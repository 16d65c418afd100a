using System.Globalization;
using Kivo.Rules;

namespace App.ActivityValidation.Scripts;

/// <summary>What one activity names, and what of it the game could load.</summary>
public sealed class ValidationData(int cid, int version)
{
    private readonly SortedDictionary<string, (int Successful, int Total)> _results = new(StringComparer.Ordinal);

    public int Cid => cid;

    /// <summary>Sentences that name what is to be mended, and where.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>All that it names, each with what is wrong with it.</summary>
    public List<(NamedAsset Asset, string? Damage)> Assets { get; } = [];

    public bool Passed => Faults.Count == 0;

    public void Count(string category, bool isSuccess)
    {
        var (successful, total) = _results.GetValueOrDefault(category);
        _results[category] = (successful + (isSuccess ? 1 : 0), total + 1);
    }

    /// <param name="asset">What was looked for.</param>
    /// <param name="damage">Null when it is whole.</param>
    public void Count(NamedAsset asset, string? damage)
    {
        Assets.Add((asset, damage));
        Count($"{asset.Sort} Loads", damage is null);
        if (damage is not null)
        {
            Faults.Add($"{asset.Entry}: '{asset.Address}': {damage}");
        }
    }

    /// <summary>"PASSED cid 2340 version 4: Picture Loads 3/3 Sound Loads 2/2"</summary>
    public string GetResultsSummary()
    {
        var results = _results.Select(static result => $"{result.Key} {result.Value.Successful}/{result.Value.Total}");
        return string.Create(CultureInfo.InvariantCulture, $"{(Passed ? "PASSED" : "FAILED")} cid {cid} version {version}: {string.Join(' ', results)}");
    }
}
