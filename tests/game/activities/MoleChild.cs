using App.WordTapper.Scripts.Game;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.WordGames;

/// <summary>Catches moles as soon as they are out.</summary>
internal sealed class MoleChild : ISkill
{
    private const float Out = -60;

    public static WordTapperGame? Game => Scene.FindAll<WordTapperGame>().FirstOrDefault();

    private static IEnumerable<WordTapperMoleView> MolesThatAreOut =>
        Scene.FindAll<Touchable>().Select(static touch => touch.Node).OfType<WordTapperMoleView>().Where(static mole => mole.At.Y > Out);

    /// <summary>Waits for a mole with the right picture, or for one with a wrong one.</summary>
    public static void Catch(GameDriver game, bool right = true)
    {
        WordTapperMoleView? mole = null;
        game.RunUntil(
            () => Game is { IsOpen: true } tapper && (mole = MolesThatAreOut.FirstOrDefault(mole => mole.Word == tapper.Word == right)) is not null,
            40,
            "a mole");
        game.Click(mole!); // It was just waited for.
    }

    public bool Use(GameDriver game)
    {
        if (Game is not { IsOpen: true } tapper || MolesThatAreOut.FirstOrDefault(mole => mole.Word == tapper.Word) is not { } mole)
        {
            return false;
        }

        game.Click(mole);
        game.Step();
        return !tapper.IsOpen; // It may have been quicker.
    }
}
