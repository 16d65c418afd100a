using Zerin.State;

namespace App.TicketTown.Menu.Scripts.Core;

/// <summary>What a house shows: its categories and banners, a page of its activities, and the child's tickets.</summary>
public sealed class TicketTownDataModel() : Model<TicketTownDataState>(new TicketTownDataState())
{
    /// <summary>Instead of a category: the whole house.</summary>
    public const string Everything = "all";

    public event Action<int>? OnTicketUpdate;

    /// <summary>The page, and the stars of those that were played here.</summary>
    public event Action<IReadOnlyList<LpActivity.ActivityObj>, IReadOnlyDictionary<int, int>>? OnActivitiesUpdate;

    public event Action<IReadOnlyList<LpActivityArea.ActivityAreaCategory>>? OnCategoryUpdate;

    public event Action<IReadOnlyList<LpActivityArea.ActivityAreaCategory>>? OnBannerUpdate;

    public string House => State.House;

    public string DisplayName => State.DisplayName;

    public string Category => State.Category;

    public int Tickets => State.Tickets;

    public PaginationInfo Pagination => State.Pagination;

    public void SetArea(LpActivityArea.GetResponse payload)
    {
        State.Banners.Clear();
        State.Banners.AddRange(payload.Banners);
        State.Categories.Clear();
        if (payload.Categories.Count > 1)
        {
            State.Categories.AddRange(payload.Categories);
        }

        (State.House, State.Category) = (payload.Label, Everything);
        (State.DisplayName, State.BackgroundUrl) = (payload.DisplayName, payload.Background);
        OnCategoryUpdate?.Invoke(State.Categories);
        OnBannerUpdate?.Invoke(State.Banners);
    }

    /// <param name="payload">A page. One that doesn't say where it stands is the last, and stands where it was asked for.</param>
    /// <param name="starRatings">Null leaves the known stars as they are.</param>
    /// <param name="askedOffset">Of the request.</param>
    public void SetActivities(LpActivityArea.EnumerateActivitiesResponse payload, PsActivity.GetStarsEarnedResponse? starRatings, int askedOffset = 0)
    {
        State.Activities.Clear();
        State.Activities.AddRange(payload.Activities);
        State.Pagination = payload.Pagination is { } page
            ? new(page.Limit, page.Total, page.Offset)
            : new(payload.Activities.Count, askedOffset + payload.Activities.Count, askedOffset);
        if (starRatings is not null)
        {
            State.ActivityIdToStarsEarned.Clear();
            foreach (var (activity, stars) in starRatings.StarsEarned)
            {
                State.ActivityIdToStarsEarned.Add(activity, stars);
            }
        }

        OnActivitiesUpdate?.Invoke(State.Activities, State.ActivityIdToStarsEarned);
    }

    public void SetTicketData(int tickets)
    {
        State.Tickets = tickets;
        OnTicketUpdate?.Invoke(tickets);
    }

    public void SetCategory(string category) => State.Category = category;
}
