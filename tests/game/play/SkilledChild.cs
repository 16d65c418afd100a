using App.Activities;
using Zerin.Engine;

namespace Kivo.Tests.Play;

/// <summary>Knows how each kind of activity is played, and how one goes on from its end. Complains about a game without one.</summary>
internal sealed class SkilledChild(GameDriver game)
{
    private static readonly string[] GoesOn = ["Done", "Check", "Submit", "ReadToMe", "Finish"];

    /// <summary>The longest game of the course takes a third of it.</summary>
    private const double PatienceSeconds = 900;

    /// <summary>What a test waits for that lets this child play.</summary>
    public const string Deed = $"something to do, which an {nameof(ISkill)} knows for this kind of game,";

    private readonly ISkill[] _skills = ImpatientChild.MakeSkills();
    private Activity? _activity;
    private double _playsSince;
    private bool _knowsHow;

    /// <summary>What it has done so far that only who knows the game can do: answers, pieces, bubbles.</summary>
    public int Answers { get; private set; }

    /// <summary>False while there is nothing to do.</summary>
    /// <exception cref="TimeoutException">A game goes on and on.</exception>
    public bool DoSomething()
    {
        LoseHope();
        if (Array.Exists(_skills, skill => skill.Use(game)))
        {
            Answers++;
            return _knowsHow = true;
        }

        // In a book, a button of this name turns the page before it has been read.
        var next = game.TryFind("Earned") is null ? null : FindButton("Next");
        if (GoesOn.Select(FindButton).Prepend(next).FirstOrDefault(static button => button is not null) is not { } button)
        {
            return false;
        }

        game.Click(button);
        return true;
    }

    /// <summary>Plays a game until it is left, or until the last of so many answers has just been given.</summary>
    public void Finish(Activity activity, int answers = int.MaxValue) => game.RunUntil(
        () =>
        {
            if (activity.IsAlive && DoSomething() && Answers < answers)
            {
                game.Run(0.6);
            }

            return !activity.IsAlive || Answers >= answers;
        },
        2 * PatienceSeconds, // Its own complaint says more.
        "the end of the game");

    /// <summary>A button of that name that a finger can reach; other things may be called the same.</summary>
    public Node? FindButton(string name) =>
        Scene.FindAll<Button>().Select(static button => button.Node).FirstOrDefault(node => (node.Name == name || node.Parent?.Name == name) && game.IsReady(node));

    private void LoseHope()
    {
        var activity = Scene.FindAll<Activity>().FirstOrDefault();
        if (activity != _activity)
        {
            (_activity, _playsSince, _knowsHow) = (activity, Time.Now, false);
        }
        else if (activity is not null && Time.Now - _playsSince > PatienceSeconds)
        {
            var reason = _knowsHow ? $"it has no end after {PatienceSeconds} seconds of right deeds" : $"no {nameof(ISkill)} knows how";
            throw new TimeoutException($"{activity.GetType().Name} can't be won: {reason}. {game.Describe()}");
        }
    }
}
