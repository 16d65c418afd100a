/*
 * Builds one parent gate and presents it in an endless loop, logging each answer.
 */
using Zerin.Engine;

namespace App.ParentGate;

/// <summary>Asks again and again.</summary>
public static class ParentGateSample
{
    public static IEnumerable<Node> Build()
    {
        var gate = ParentGateTemplate.Build();
        yield return gate;
        // Runs only once the caller asks for the node after the gate.
        Loop.Forget(Ask(gate.Need<IParentGate>()));
    }

    private static async Task Ask(IParentGate gate)
    {
        while (true)
        {
            Log.Info($"The answer was {(await gate.Present() ? "right" : "wrong")}.");
        }
    }
}
