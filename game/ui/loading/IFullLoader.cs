namespace App.Loading;

/// <summary>One of the pictures that can cover the whole screen.</summary>
public interface IFullLoader
{
    Task Show();

    Task Hide(MinimumTimePassedDelegate hasEnoughTimePassed);

    /// <summary>It covers everything.</summary>
    bool IsActive { get; }
}
