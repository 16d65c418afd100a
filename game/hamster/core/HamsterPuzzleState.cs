using Zerin.State;

namespace App.Hamster.Scripts.Core;

public sealed class HamsterPuzzleState : State
{
    /// <summary>The child's hamsters, in the order in which the service lists them.</summary>
    public IReadOnlyList<PsHamster.HamsterInfo> OwnedHamsters { get; internal set; } = [];

    public string ActiveHamsterUuid { get; internal set; } = "";

    public bool OnboardingCompleted { get; internal set; }

    public int MazesCompleted { get; internal set; }

    /// <summary>Nobody is known while the service is away.</summary>
    public PsHamster.HamsterInfo? ActiveHamsterInfo =>
        OwnedHamsters.FirstOrDefault(hamster => hamster.ProfileInventoryUuid == ActiveHamsterUuid) ?? OwnedHamsters.FirstOrDefault();
}
