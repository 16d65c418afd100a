using System.Numerics;
using App.SequencingBites.Scripts.Engine.Pet;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine.CutScene;

/// <summary>Something that happens in a cut scene.</summary>
/// <param name="ActionLength">In seconds.</param>
public abstract record CutSceneAction(float ActionLength);

/// <param name="AnimationName">What the pet does.</param>
/// <param name="ActionLength">-1 for as long as that takes.</param>
public sealed record PetSkeletonAction(string AnimationName, float ActionLength = -1) : CutSceneAction(ActionLength);

/// <summary>The machine moves.</summary>
public sealed record GameLayerAction(Vector3 ToPosition, float ActionLength) : CutSceneAction(ActionLength);

/// <summary>Plays short scenes with the pet and the machine, one action after another.</summary>
public sealed class CutSceneController : Component
{
    public required Node GameLayer { get; init; }

    /// <summary>Where the pet stands meanwhile.</summary>
    public required Node PetParent { get; init; }

    public async Task Play(SequencingBitesPet pet, IEnumerable<CutSceneAction> actions, CancellationToken ct)
    {
        pet.SetPetParent(PetParent, isParentCutScene: true);
        foreach (var action in actions)
        {
            var seconds = action.ActionLength;
            if (action is PetSkeletonAction { AnimationName: var animation })
            {
                var length = pet.PlayAnimation(animation);
                seconds = seconds == -1 ? length : seconds;
            }
            else if (action is GameLayerAction { ToPosition: var place })
            {
                GameLayer.MoveTo(place, seconds).Eased(Ease.CubicInOut);
            }

            await Loop.Seconds(MathF.Max(0, seconds), ct);
        }
    }
}
