namespace App.ErrorHandler.Scripts;

public enum DisplayBehavior
{
    /// <summary>A popup, whose button runs the action.</summary>
    Show = 0,

    /// <summary>Runs the action at once.</summary>
    Silent = 1,
}
