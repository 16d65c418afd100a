using App.Activities;
using App.LearningPath.Scripts;
using App.LearningPath.Scripts.UI;
using App.Loading;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Play;

/// <summary>Plays what the path offers, one game after the other, and does each as it should be done.</summary>
internal sealed class CourseChild(GameDriver game, string pictures)
{
    private const double PictureSeconds = 6;
    private const double LongestWorldSeconds = 4 * 3600;

    private readonly SkilledChild _child = new(game);
    private double _nextPicture;
    private double _silentSince;
    private int _picture;
    private int _activity;

    /// <summary>The longest silence of each game, in seconds.</summary>
    public Dictionary<string, double> Silences { get; } = [];

    /// <summary>Ends on the path of the next world, or where a sign says that there is none yet.</summary>
    public void PlayWorld() => game.RunUntil(HasLeftWorld, LongestWorldSeconds, "the end of the world");

    /// <summary>Does what the path offers next.</summary>
    private bool HasLeftWorld()
    {
        game.RunUntil(() => { Watch("path"); return IsOnPath && (Bubble is not null || Chest is not null || Portal is not null); }, 60, "something to tap on the path");
        var world = Scene.Active.Name;
        game.Run(0.5);
        if (Chest is { } chest)
        {
            game.Click(chest.Node);
            game.RunUntil(() => { Watch("chest"); return Chest is null; }, 60, "the end of the chest");
        }
        else if (IsCoursePlayed)
        {
            return true;
        }
        else if (Bubble is { } bubble)
        {
            game.Click(bubble.Button.Node);
            game.RunUntil(static () => Scene.FindAll<Activity>().Any(), 30, "the game behind the bubble");
            PlayActivity();
        }
        else if (Portal is { } portal)
        {
            game.Click(portal.Node);
            game.RunUntil(() => { Watch("portal"); return IsOnPath && Scene.Active.Name != world; }, 60, "the next world");
            return true;
        }

        return false;
    }

    private static bool IsOnPath => Scene.FindAll<LearningPathGame>().Any() && !GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp();

    private static bool IsCoursePlayed =>
        Scene.FindAll<ComingSoonSignController>().Any() && GlobalContext.Context.Find<LearningPathModel>() is { AllActivitiesComplete: true };

    private static ActivityThumbnail? Bubble => Scene.FindAll<ActivityThumbnail>().FirstOrDefault(static bubble => bubble.ThumbnailContainer.Active);

    private static Chest? Chest => Scene.FindAll<Chest>().FirstOrDefault(static chest => chest.TapMe.Enabled);

    private static Portal? Portal => Scene.FindAll<Portal>().FirstOrDefault(static portal => portal.Collider.Enabled);

    private void PlayActivity()
    {
        var activity = game.Find<Activity>();
        var name = $"{++_activity}-{Scene.Active.Name}";
        var begin = Time.Now;
        _nextPicture = 0;
        game.RunUntil(
            () =>
            {
                game.RunUntil(() => { Watch(name); return !activity.IsAlive || _child.DoSomething(); }, 90, $"something to do in {name}");
                for (var i = 0; i < 6; i++)
                {
                    game.Run(0.1);
                    Watch(name);
                }

                return !activity.IsAlive;
            },
            LongestWorldSeconds,
            $"the end of {name}");

        Console.Error.WriteLine($"COURSE {name}: {Time.Now - begin:0} s, silent for {Silences.GetValueOrDefault(name):0.0} s");
    }

    private void Watch(string name)
    {
        if (game.Sounds.Any(static sound => sound.Group is not "BGM"))
        {
            _silentSince = Time.Now;
        }

        Silences[name] = Math.Max(Silences.GetValueOrDefault(name), Time.Now - _silentSince);
        if (pictures.Length > 0 && Time.Now >= _nextPicture)
        {
            _nextPicture = Time.Now + PictureSeconds;
            game.SavePicture(Path.Combine(pictures, $"{_picture++:0000}-{name}.png"));
        }
    }
}
