namespace App.LearningPath.Path.Scenes;

/// <summary>What lies over what on the path.</summary>
internal static class PathOrder
{
    public const int Places = 1;
    public const int Portal = 2;
    public const int TreasureLight = 2;
    public const int Chest = 3;
    public const int Character = 5;
    public const int Bubble = 10;
    public const int Prizes = 20;
}
