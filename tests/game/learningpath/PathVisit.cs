using App.Account;
using App.LearningPath.Scripts;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.LearningPath.Scripts.UI;
using App.Loading;
using Kivo.Tests.Puzzles;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.LearningPath;

/// <summary>A child on the learning path, from the start of the game to its end.</summary>
internal sealed class PathVisit : GameHarness
{
    private const string ActivityScene = "PuzzleGame";

    /// <param name="home">Where the child lives.</param>
    /// <param name="news">What the parents have to read first.</param>
    public PathVisit(TestHome home, string news = "") : base(home)
    {
        if (news.Length > 0)
        {
            RunUntil(() => Reads(news), 20, news);
            Run(seconds: 1);
            Click("Go on");
        }

        Arrive();
    }

    public bool IsOnPath => Scene.FindAll<LearningPathGame>().Any() && !GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp();

    public int Tickets => GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfile?.TicketsCount ?? 0;

    public ActivityThumbnail Bubble => Find<ActivityThumbnail>();

    public Chest? WaitingChest => Scene.FindAll<Chest>().FirstOrDefault(static chest => chest.TapMe.Enabled);

    public Portal? OpenPortal => Scene.FindAll<Portal>().FirstOrDefault(static portal => portal.Collider.Enabled);

    /// <summary>Where the first activity lies.</summary>
    public Node FirstPlace => ((Component)Scene.FindAll<ActivityComponent>().MinBy(static place => place.Node.Id)!).Node; // Every path has one.

    public string World => Scene.Active.Name;

    /// <summary>Goes on until there is something to tap: the bubble, a chest or the portal.</summary>
    public void Arrive()
    {
        RunUntil(() => IsOnPath, 30, "the learning path");
        RunUntil(() => Bubble.ThumbnailContainer.Active || WaitingChest is not null || OpenPortal is not null, 20, "something to tap on the path");
    }

    public void PlayActivity()
    {
        TapBubble();
        RunUntilScene(ActivityScene);
        PuzzleChild.PlayToTheEnd(this);
        Arrive();
    }

    /// <summary>Nobody can as long as it pops in.</summary>
    public void TapBubble()
    {
        RunUntil(() => Bubble.ThumbnailContainer.Active, 20, "the bubble");
        Run(seconds: 0.5);
        Click(Bubble.Button.Node);
    }

    public void OpenChest()
    {
        RunUntil(() => WaitingChest is not null, 20, "a chest");
        Click(WaitingChest!.Node); // There is one by now.
    }
}
