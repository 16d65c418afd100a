/*
 * An event without content: its name alone says what happened.
 */
namespace Analytics.Scripts.Events.Activities;

public readonly record struct HamsterOpenEventData
{
    public const string EventName = "hamster.open";

    public override string ToString() => EventName;
}
