namespace App.TicketTown;

/// <summary>What the ticket town's menu opens with: an area, and the category that is shown first.</summary>
public readonly record struct TicketTownArgs(string Area, string? Category);
