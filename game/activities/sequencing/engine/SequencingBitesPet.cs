using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine.Pet;

public enum PetState
{
    Idle = 0,
    Happy = 1,
    Meh = 2,
}

/// <summary>A local place; three numbers each.</summary>
public sealed record TransformInfo(float[] Position, float[] Rotation, float[] Scale);

/// <summary>Where a kind of pet stands in cut scenes, and in the machine's window.</summary>
public sealed record PetInfo(TransformInfo CutScene, TransformInfo Window);

/// <summary>The pet that waits for its food.</summary>
public sealed class SequencingBitesPet(string petLabel, Skeleton petSkeletonAnimation, string petColor, IReadOnlyDictionary<string, PetInfo> petTransforms)
{
    private const string InitialAnimation = "idleStand";
    private const string BurpSound = OwnEffects.Burp;
    private const float BurpSeconds = 1.1f;
    private const float DefaultReactionLength = 2;
    private const int BehindTheWindow = 5;
    private const int BeforeTheMachine = 90;

    private static readonly TransformInfo Anywhere = new([0, 0, 0], [0, 0, 0], [1, 1, 1]);

    private static readonly Dictionary<PetState, string> PetStateToAnimation = new()
    {
        [PetState.Idle] = InitialAnimation,
        [PetState.Happy] = "happy",
        [PetState.Meh] = "meh",
    };

    public Skeleton Figure => petSkeletonAnimation;

    public void Initialize(Func<System.Numerics.Vector2?> whatItLooksAt)
    {
        UiSounds.Prepare(BurpSound);
        Figure.Node.Name = "Pet";
        if (Figure.Data.SkinNames.Contains(petColor))
        {
            Figure.SetSkin(petColor);
        }

        Figure.SlotsToSetupPose();
        Figure.Set(0, InitialAnimation, loop: true);
        Figure.EventReached += static (_, sound) => UiSounds.Play(sound);
        Figure.Node.Add(new Gaze { Figure = Figure, Eyes = new(0, 2.7f), Target = whatItLooksAt });
    }

    public void SetPetParent(Node parent, bool isParentCutScene)
    {
        var info = petTransforms.GetValueOrDefault(petLabel);
        var place = (isParentCutScene ? info?.CutScene : info?.Window) ?? Anywhere;
        Figure.Node.SetParent(parent, keepWorld: false);
        Figure.Node.LocalPosition = new(place.Position[0], place.Position[1], place.Position[2]);
        (Figure.Node.Angle, Figure.Node.Scale) = (place.Rotation[2], new(place.Scale[0], place.Scale[1]));
        Figure.Order = isParentCutScene ? BeforeTheMachine : BehindTheWindow;
        Figure.Mask = parent.Get<Clip>(); // The window has one: what the machine hides needn't be drawn.
    }

    /// <summary>Gives its length in seconds. What the pet can't do, it doesn't.</summary>
    public float PlayAnimation(string animationName)
    {
        var seconds = GetTargetAnimationLength(animationName);
        if (seconds > 0)
        {
            Figure.Set(0, animationName, loop: true);
        }

        return seconds;
    }

    /// <param name="length">-1 for the usual one.</param>
    public async Task PlayReactionForLength(PetState petState, float length, CancellationToken ct)
    {
        PlayAnimation(PetStateToAnimation[petState]);
        await Loop.Seconds(length == -1 ? DefaultReactionLength : length, ct);
        PlayAnimation(InitialAnimation);
    }

    /// <summary>It was that good.</summary>
    public Task Burp(CancellationToken ct)
    {
        PlayAnimation(InitialAnimation);
        UiSounds.Play(BurpSound);
        Figure.Node.Punch(new(0.09f, -0.09f), BurpSeconds, vibrato: 9);
        return Loop.Seconds(BurpSeconds, ct);
    }

    public float GetTargetAnimationLength(string animationName)
    {
        if (Figure.AnimationNames.Contains(animationName))
        {
            return Figure.Duration(animationName);
        }

        Log.Error($"Can't find animation {animationName} in {Figure.Node.Name}");
        return 0;
    }
}
