/*
 * Puts the score and ticket screens into the asset registry under their templates' addresses, and
 * registers a sample of each by name.
 */
using App.Activities.Frame.ScoreScreen;
using App.Activities.Frame.TicketScreen;
using App.Core.Startup;
using App.UI.Kit;
using Zerin.Engine;

[assembly: Scenes<App.Activities.Frame.ActivityScenes>]

namespace App.Activities.Frame;

/// <summary>Names the screens on which every activity ends.</summary>
public sealed class ActivityScenes : IScenes
{
    public static void Register()
    {
        Assets.Register(ScoreScreenTemplate.Address, new NodeTemplate("ScoreScreen", ScoreScreenTemplate.Build));
        Assets.Register(TicketScreenTemplate.Address, new NodeTemplate("TicketScreen", TicketScreenTemplate.Build));
        Samples.Register("ScoreScreenSample", EndScreenSamples.BuildScore);
        // The ticket sample loads itself again by this name, so both strings have to change
        // together.
        Samples.Register("TicketScreenSample", EndScreenSamples.BuildTickets);
    }
}
