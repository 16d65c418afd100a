namespace App.TicketTown.Menu.Scripts.Core;

/// <summary>Which part of a list a page shows.</summary>
public readonly record struct PaginationInfo(int Limit, int Total, int Offset);
