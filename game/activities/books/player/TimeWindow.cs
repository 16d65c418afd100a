using Zerin.ECS.V1;

namespace App.Activities.Books.Player;

/// <summary>When something of a book happens, in seconds of its clock.</summary>
public readonly record struct TimeWindow(double Start, double End)
{
    public float Duration => (float)(End - Start);

    public static TimeWindow Of(Entity entity) => new(entity.Number("time", "start"), entity.Number("time", "end"));

    /// <summary>Both ends count: where two windows touch, both hold the moment.</summary>
    public bool Holds(double time) => time >= Start && time <= End;

    /// <summary>How far it has come, from 0 to 1.</summary>
    public float ShareAt(double time) => Duration <= 0 ? 1 : Math.Clamp((float)((time - Start) / Duration), 0, 1);
}
