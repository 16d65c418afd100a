namespace App.TicketTown.Menu.Scripts;

/// <summary>A wide picture over the shelf.</summary>
/// <param name="Function">"ACTIVITY", "CATEGORY_PAGE", or nothing for one that is only looked at.</param>
/// <param name="Label">The category that it opens.</param>
/// <param name="Cid">The activity that it names.</param>
public sealed record Banner(string Name, string Function, string ImageUrl, string Label, int Cid);
