using App.BubblePopper.Scripts.Game;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.WordGames;

/// <summary>Pops bubbles wherever they are by now.</summary>
internal sealed class BubbleChild : ISkill
{
    public static BubblePopperGame? Game => Scene.FindAll<BubblePopperGame>().FirstOrDefault();

    public static void Pop(GameDriver game, bool right = true)
    {
        BubblePopperBubbleView? bubble = null;
        game.RunUntil(
            () => Game is { IsOpen: true } popper && (bubble = Find(popper, right)) is not null,
            30,
            "a bubble that can be popped");
        game.Click(GameDriver.PlaceOf(bubble!.Node)); // It was just waited for.
    }

    public bool Use(GameDriver game)
    {
        if (Game is not { IsOpen: true } popper || Find(popper, right: true) is not { } bubble)
        {
            return false;
        }

        game.Click(GameDriver.PlaceOf(bubble.Node));
        return true;
    }

    // A bubble that lies over another one gets the touch.
    private static BubblePopperBubbleView? Find(BubblePopperGame game, bool right) => game.Bubbles.Visible.FirstOrDefault(bubble =>
        game.IsWanted(bubble) == right
        && game.Bubbles.Visible.All(other => other == bubble || System.Numerics.Vector2.Distance(other.Place, bubble.Place) > BubblePopperBubbleView.Radius * 1.2f));
}
