using Zerin.State;

namespace App.TicketTown.Menu.Scripts.Core;

public sealed class TicketTownDataState : State
{
    /// <summary>Label of the area, as the service spells it.</summary>
    public string House { get; set; } = "";

    public string DisplayName { get; set; } = "";

    public string BackgroundUrl { get; set; } = "";

    /// <summary>Label of the chosen category, or <see cref="TicketTownDataModel.Everything"/>.</summary>
    public string Category { get; set; } = TicketTownDataModel.Everything;

    public List<LpActivityArea.ActivityAreaCategory> Banners { get; } = [];

    /// <summary>Empty where there is nothing to choose.</summary>
    public List<LpActivityArea.ActivityAreaCategory> Categories { get; } = [];

    /// <summary>Of the page.</summary>
    public List<LpActivity.ActivityObj> Activities { get; } = [];

    /// <summary>Those that were played here.</summary>
    public Dictionary<int, int> ActivityIdToStarsEarned { get; } = [];

    public int Tickets { get; set; }

    public PaginationInfo Pagination { get; set; }
}
