namespace App.Core.Bootloader;

/// <summary>The program that starts the game has no service for it, for a reason that a parent can do something about.</summary>
/// <param name="advice">Key of the text that says what to do.</param>
/// <param name="place">The folder that it is about, if it is about one.</param>
/// <param name="cause">What the terminal gets to know.</param>
public sealed class CannotStartException(string advice, string? place, Exception cause) : Exception(cause.Message, cause)
{
    public string Advice { get; } = advice;

    public string? Place { get; } = place;
}
