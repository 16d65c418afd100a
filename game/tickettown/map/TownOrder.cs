namespace App.TicketTown.Map;

/// <summary>What stands before what in the town.</summary>
internal static class TownOrder
{
    public const int Ground = -100;
    public const int Sky = -90;
    public const int UpperStreet = 10;
    public const int LowerStreet = 40;
    public const int Names = 80;
    public const int Curtain = 100;
}
