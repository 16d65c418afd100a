/*
 * These strings are the keys by which the walking and swimming animations ask a skeleton for a
 * movement. Spaces, capitals, hyphens and number prefixes belong to the key, so a name can change
 * only together with the figure.
 */
namespace App.LearningPath.Scripts;

/// <summary>Names of the character's animations, as its figure has them.</summary>
public static class TovabelPoses
{
    public const string Walking = "walk";
    public const string VortexIn = "vortex-in";
    public const string VortexOut = "vortex-out";
    public const string JumpOn = "Jump-on";
    /// <summary>
    /// Serves both for moving under water and, played once, for the dive into the vortex.
    /// </summary>
    public const string Swimming = "swim_cycle";
    /// <summary>
    /// Most of the names from here on are picked by the environment, through the table in
    /// TovabelWalkingAnimation.
    /// </summary>
    public const string HappyDance = "01_Happy_Dance";
    public const string BackFlip = "02_Backflip";
    public const string Tickled = "03_Tickled";
    public const string HoldingBelly = "04_Holding_Belly";
    public const string WaterBottle = "05_Water_Bottle";
    public const string MiniFan = "06_Mini Fan";
    /// <summary>
    /// The spelling is that of the key; correcting it here alone would ask for another animation.
    /// </summary>
    public const string Surprised = "07_Surpised";
    public const string VictoryJump = "08_Victory_Jump";
    public const string Compass = "09_Compass";
    public const string Binoculars = "10_Binoculars";
    public const string SelfieStick = "11_Selfie_Stick";
    public const string Apple = "12_Apple";
    public const string IdleBreathing = "13_Idle_Breathing";
    public const string IdleLookAround = "14_Idle_Look";
    public const string PaddleIdle = "15_Paddle_Idle";
    public const string PaddleRowing = "16_Paddle_Rowing";
    public const string HandStand = "HandStand";
    public const string Camera = "Camera";
    public const string WavingHello = "WavingHello";
    public const string FlossDance = "FlossDance";
    public const string SunGlasses = "SunGlasses";
    public const string Map = "Map";
    public const string PartyHat = "PartyHat";
    public const string Stretching = "Stretching";
    public const string CombingHair = "CombingHair";
    public const string WaveDance = "WaveDance";
    public const string SwimIdle = "swim_idle";
    /// <summary>
    /// Played for a tap and also for a cheer.
    /// </summary>
    public const string SwimTap = "swim_tap";
    public const string SwimSurprise = "swim_surprise";
}
