namespace App.Activities.Books.Player;

/// <summary>Where the book is, and how long it is, in seconds.</summary>
public sealed class TimelineDirector
{
    public double Time { get; set; }

    public double Duration { get; init; }
}
