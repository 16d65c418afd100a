using Zerin.Engine;

namespace Kivo.Tests.Account;

internal static class GateAnswers
{
    /// <summary>Waits for the parents' gate and types an answer.</summary>
    public static void AnswerGate(this GameDriver game, bool isRight)
    {
        game.RunUntil(() => game.TryFind("Gate") is not null, what: "the parents' gate");
        game.Run(0.5);
        game.Type(isRight ? game.ReadProduct() : "1");
        game.Key(Key.Enter);

        // It shakes its head, goes, and no second tap counts.
        game.Run(0.8);
    }

    /// <summary>The answer that the gate wants.</summary>
    public static string ReadProduct(this GameDriver game) => $"{Number(game, "First") * Number(game, "Second")}";

    private static int Number(GameDriver game, string name) => int.Parse(game.Find(name).Need<Label>().Text);
}
