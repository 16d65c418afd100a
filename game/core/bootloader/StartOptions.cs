using BuildVariant.Scripts.Data;

namespace App.Bootloader;

/// <summary>What the program that starts the game has to say to it. Kept in memory only.</summary>
public sealed class StartOptions
{
    /// <summary>Release builds know no other servers than those of their build variant.</summary>
    public bool IsProduction { get; set; }

    /// <summary>The servers to talk to, as soon as they answer. Null leaves the choice to the preferences.</summary>
    public Task<ServerOverrides>? Servers { get; set; }

    /// <summary>Lets a child play at once, without questions to the parents.</summary>
    public bool IsInstant { get; set; }

    public void Adjust(BuildVariantConfigJson config)
    {
        config.AutoAccountCreation |= IsInstant;
        config.FrictionlessOnboarding |= IsInstant;
    }
}
