using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Activities;

public class KivoActivityStartedFromTicketTownCustomData : KivoActivityStartedCustomData
{
    [JsonProperty("ticket_town_area_name")]
    public string? TicketTownAreaName { get; set; }

    [JsonProperty("ticket_town_category_name")]
    public string? TicketTownCategoryName { get; set; }

    public override string ToString() =>
        $"Ticket Town Area Name: {TicketTownAreaName}\nTicket Town Category Name: {TicketTownCategoryName}";
}
