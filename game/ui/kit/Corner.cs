namespace App.UI.Kit;

/// <summary>Radii of corners. An inner corner is the outer one minus the gap; bars and pills take half their height.</summary>
public static class Corner
{
    public const float Chip = 20;
    public const float Picture = 24;
    public const float Card = 32;
    public const float Field = 36;
    public const float Bubble = 44;
    public const float Tile = 56;
    public const float Popup = 64;
    public const float Panel = 72;
}
