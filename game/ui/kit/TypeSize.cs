namespace App.UI.Kit;

/// <summary>Heights of type in pixels of the virtual screen.</summary>
public static class TypeSize
{
    public const float Sum = 112;
    public const float Title = 96;
    public const float Name = 68;
    public const float PanelTitle = 64;
    public const float Button = 60;
    public const float Tickets = 56;
    public const float ChildName = 50;
    public const float TicketsOnCard = 48;
    public const float SmallestWord = 40;

    /// <summary>Level and lesson, help for adults. Nothing is smaller than 32.</summary>
    public const float Help = 36;
    public const float Smallest = 32;
}
