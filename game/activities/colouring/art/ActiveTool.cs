namespace App.ArtActivities.Scripts;

public enum ActiveTool
{
    Marker = 0,
    FillBucket = 1,
}
