namespace App.AccountActionItems.Scripts;

/// <summary>What a screen is told about the thing that a parent has to do there.</summary>
public sealed class ActionItemsNavArgs
{
    public string Key { get; init; } = "";

    /// <summary>As the server sent it.</summary>
    public string Route { get; init; } = "";

    /// <summary>Set by the screen after it has left the navigation stack.</summary>
    public bool IsShown { get; set; }
}
