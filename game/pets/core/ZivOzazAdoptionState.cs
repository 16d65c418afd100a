using Zerin.State;

namespace App.ZivOzaz.Scripts.Core;

public sealed class ZivOzazAdoptionState : State
{
    public IReadOnlyList<IvPet.GetResponse> AvailablePets { get; set; } = [];
}
