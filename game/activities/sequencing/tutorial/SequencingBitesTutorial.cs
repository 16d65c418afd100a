using App.TutorialSequencer.Scripts;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine.Tutorial;

/// <summary>Teaches a kind of game at the machine, once for each child.</summary>
public sealed class SequencingBitesTutorial(LpSequencingBites.SequencingBitesType gameType, string profileUuid)
{
    public string TutorialKey => $"{gameType}_tutorial_complete_{profileUuid}";

    public bool IsTutorialPending() => Preferences.GetInt(TutorialKey, 0) == 0;

    public async Task Play(TutorialSequence sequence, CancellationToken ct)
    {
        await sequence.BeginSequence(ct);
        await sequence.End(ct);
        Preferences.SetInt(TutorialKey, 1);
    }
}
