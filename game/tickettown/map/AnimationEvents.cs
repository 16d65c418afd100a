using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketTown.Map.Scripts;

/// <summary>What is heard while the clouds move.</summary>
public sealed class AnimationEvents : Component
{
    public required string IntroSound { get; init; }

    public required string OutroSound { get; init; }

    public void PlayIntroSound() => UiSounds.Play(IntroSound);

    public void PlayOutroSound() => UiSounds.Play(OutroSound);

    protected override void OnCreate()
    {
        UiSounds.Prepare(IntroSound);
        UiSounds.Prepare(OutroSound);
    }
}
