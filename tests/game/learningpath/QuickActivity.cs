using App.Activities.Analytics;
using App.Activities.Helper;
using App.Loading;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.LearningPath;

/// <summary>Stands in for the child in any activity: plays it well at once, reports to the server and goes back to the path.</summary>
internal sealed class QuickActivity : Component
{
    protected override void OnStart() => Loop.Forget(Play());

    private static async Task Play()
    {
        var helper = new ActivitiesHelper();
        var session = new ActivityAnalyticModel();
        session.Initialize(helper.CurrentActivityId, helper.CurrentActivityType, "", LpActivityV2.TicketingLevel.High);
        session.PopulateActivityInfo(helper.NavigationObject);
        await session.GetActivityStartResponse();
        await session.GetActivityEndResponse(3, 1);
        helper.OnActivityGetTickets(session.EndResponse?.TicketsInfo.TransactionInfo.NewTicketTotal ?? 0);
        helper.OnActivityComplete();
        await GlobalContext.Context.GetBinding<ILoadingScreen>().Value.ShowFull(LoadingScreenType.DEFAULT);
        GlobalContext.Context.GetBinding<Navigator>().Value.Pop();
    }
}
