namespace App.AdventureBook.Scripts.Core;

/// <summary>Where the adventure book opens.</summary>
public sealed class AdventureBookNavigationObject
{
    /// <summary>A level's number, or -1 for the activities that are still to be done.</summary>
    public int Level { get; init; }

    /// <summary>The page, from 1.</summary>
    public int Sequence { get; init; }
}
