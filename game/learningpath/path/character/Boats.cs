using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Path.Character;

/// <summary>Which boat belongs to which world.</summary>
internal static class Boats
{
    /// <summary>Address of its picture; null where nobody rows.</summary>
    public static string? PictureOf(Environment environment) => environment switch
    {
        Environment.Japan or Environment.Vietnam => "art_boat_japan",
        Environment.GrandCanyon or Environment.MachuPicchu or Environment.Amazon => "art_boat_canyon",
        Environment.Scotland or Environment.RedwoodForest or Environment.Alaska or Environment.Spain or Environment.Sydney
            or Environment.Ireland => "art_boat_scotland",
        Environment.Venice => "art_boat_venice",
        _ => null,
    };
}
