using App.ScoreScreen.Scripts;
using App.Startup.Scripts;
using App.TicketScreen.Scripts;
using App.UI.Kit;
using Zerin.Engine;

[assembly: Scenes<App.Activities.ActivityScenes>]

namespace App.Activities;

/// <summary>Names the screens on which every activity ends.</summary>
public sealed class ActivityScenes : IScenes
{
    public static void Register()
    {
        Assets.Register(ScoreScreenTemplate.Address, new NodeTemplate("ScoreScreen", ScoreScreenTemplate.Build));
        Assets.Register(TicketScreenTemplate.Address, new NodeTemplate("TicketScreen", TicketScreenTemplate.Build));
        Samples.Register("ScoreScreenSample", EndScreenSamples.BuildScore);
        Samples.Register("TicketScreenSample", EndScreenSamples.BuildTickets);
    }
}
