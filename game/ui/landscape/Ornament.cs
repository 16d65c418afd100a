namespace App.LearningPath.Worlds;

/// <summary>A picture that says where we are: a temple, a camel, a fish.</summary>
/// <param name="Picture">Name of an emoji.</param>
/// <param name="Size">In pixels.</param>
/// <param name="Height">How high it floats above the ground, in pixels; 0 for what stands.</param>
/// <param name="LooksLeft">Drawn the other way round.</param>
public readonly record struct Ornament(string Picture, float Size, float Height = 0, bool LooksLeft = false);
