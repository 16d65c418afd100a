namespace App.NavigationObjects;

/// <summary>A video that fills the screen, and what follows it.</summary>
public sealed record VideoNavigationParams
{
    public string VideoUrl { get; init; } = "";

    public string NextScene { get; init; } = "";

    /// <summary>Named in the analytics.</summary>
    public string AreaOfApp { get; init; } = "";

    public bool ShowLoadingScreen { get; init; }
}
