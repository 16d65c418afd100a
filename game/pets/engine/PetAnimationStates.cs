namespace App.ZivOzaz.Scripts.Engine;

/// <summary>What every pet can do.</summary>
public static class PetAnimationStates
{
    public const string FullBath = "BE_bath";
    public const string FullDrink = "BE_drink";
    public const string FullEat = "BE_eat";
    public const string Celebrate = "celebrate";
    public const string Eat = "eat";
    public const string Happy = "happy";
    public const string HappyToNeutral = "happyToNeut";
    public const string Idle1 = "idleRelaxed01";
    public const string Idle2 = "idleRelaxed02";
    public const string Idle3 = "idleRelaxed03";
    public const string Idle4 = "idleRelaxed04";
    public const string Idle5 = "idleRelaxed05";
    public const string IdleStand = "idleStand";
    public const string Meh = "meh";
    public const string MehToNeutral = "mehToNeut";
    public const string MehToSad = "mehToSad";
    public const string Neutral = "neut";
    public const string NeutralToHappy = "neutToHappy";
    public const string NeutralToMeh = "neutToMeh";
    public const string NeutralToSad = "neutToSad";
    public const string Pet = "pet";
    public const string Play = "play";
    public const string RelaxToDrink = "relaxToDrink";
    public const string RelaxToEat = "relaxToEat";
    public const string RelaxToPlay = "relaxToPlay";
    public const string RelaxToStand = "relaxToStand";
    public const string Sad = "sad";
    public const string SadToMeh = "sadToMeh";
    public const string SadToNeutral = "sadToNeut";
    public const string StandToRelax = "standToRelax";

    /// <summary>The tail of a happy pet, which goes on while it does something else.</summary>
    public const string Wag = "wag";
}
