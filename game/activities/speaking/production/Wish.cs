namespace App.Activities.Speaking.Production;

/// <summary>What a child may do when it was asked something.</summary>
internal enum Wish
{
    Speak,
    Hear,

    /// <summary>It has done nothing for a while.</summary>
    Help,
    Skip,
}
