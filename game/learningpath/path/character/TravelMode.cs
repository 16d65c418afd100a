namespace App.LearningPath.Scripts;

public enum TravelMode
{
    Walking = 0,
    BoatFaring = 1,

    /// <summary>Moves like walking. Worlds under water have a swimming character instead.</summary>
    ScubaDiving = 2,
}
