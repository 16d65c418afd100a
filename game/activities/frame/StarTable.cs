namespace App.Activities.Frame;

/// <summary>How many stars a score is worth. Scores are shares of what was possible, from 0 to 1.</summary>
public sealed class StarTable(IEnumerable<LpActivityV2.StarInfo> steps)
{
    private readonly LpActivityV2.StarInfo[] _steps = [.. steps.OrderByDescending(static step => step.Minimum)];

    public bool IsEmpty => _steps.Length == 0;

    /// <summary>For a score without fault.</summary>
    public int Most => _steps.FirstOrDefault()?.Stars ?? 0;

    public int For(float score) => _steps.FirstOrDefault(step => score >= step.Minimum)?.Stars ?? 0;
}
