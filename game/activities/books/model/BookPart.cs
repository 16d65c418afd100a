using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>A part of the book whose every pose follows from a number: nothing of it moves by itself.</summary>
public abstract class BookPart : Component
{
    /// <summary>The names of its movements and their length in seconds.</summary>
    public IReadOnlyDictionary<string, float> Clips { get; init; } = new Dictionary<string, float>();

    /// <param name="share">From 0 at the beginning of the movement to 1 at its end.</param>
    public abstract void Pose(string clip, float share);
}
