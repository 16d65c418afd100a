namespace App.Hamster.Scripts.Core;

/// <summary>Through which sides a tile is open. North is up.</summary>
[Flags]
public enum Connections
{
    None = 0,
    SE = 1,
    S = 2,
    SW = 4,
    E = 8,
    W = 16,
    NE = 32,
    N = 64,
    NW = 128,
}
