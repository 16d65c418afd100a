namespace App.Activities.Frame;

/// <summary>An activity can't be played with what the server sent for it.</summary>
public sealed class ActivityContentException(string message) : Exception(message);
