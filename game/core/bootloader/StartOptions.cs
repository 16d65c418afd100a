using BuildVariant.Scripts.Data;
using Zerin.Engine;

namespace App.Core.Bootloader;

/// <summary>What the program that starts the game has to say to it. Kept in memory only.</summary>
public sealed record StartOptions
{
    /// <summary>Those of the running game.</summary>
    public static StartOptions Current
    {
        get => Game.Current.Single<Holder>().Options;
        set => Game.Current.Single<Holder>().Options = value;
    }

    /// <summary>The servers to talk to, as soon as they answer. Null for those of the build variant.</summary>
    public Task<ServerOverrides>? Servers { get; init; }

    /// <summary>The language of this computer, such as "vi-VN". Empty for that of the build.</summary>
    public string Language { get; init; } = "";

    /// <summary>Where the family's data are, for parents who have to make room there.</summary>
    public string DataFolder { get; init; } = "";

    /// <summary>Null where servers far away keep the data.</summary>
    public Task<FamilyData>? Family { get; init; }

    /// <summary>Lets a child play at once, without questions to the parents.</summary>
    public bool IsInstant { get; init; }

    /// <summary>Shows the panel for testers.</summary>
    public bool HasTools { get; init; }

    /// <summary>Leaves the window as the program opened it, whatever size the player has chosen.</summary>
    public bool KeepsWindow { get; init; }

    internal void Adjust(BuildVariantConfigJson config)
    {
        config.AutoAccountCreation |= IsInstant;
        config.FrictionlessOnboarding |= IsInstant;
    }

    private sealed class Holder
    {
        public StartOptions Options { get; set; } = new();
    }
}
