using BuildVariant.Scripts.Data;

namespace App.Bootloader;

/// <summary>What the program that starts the game has to say to it. Kept in memory only.</summary>
public sealed class StartOptions
{
    /// <summary>Release builds know no other servers than those of their build variant.</summary>
    public bool IsProduction { get; set; }

    /// <summary>"http://" or "https://" of servers other than the usual ones.</summary>
    public string Scheme { get; set; } = "";

    /// <summary>Where the web services, the login pages and the content are when they are not where they usually are.</summary>
    public string Domain { get; set; } = "";

    /// <summary>Lets a child play at once, without the questions to the parents.</summary>
    public bool IsInstant { get; set; }

    public void Adjust(BuildVariantConfigJson config)
    {
        config.AutoAccountCreation |= IsInstant;
        config.FrictionlessOnboarding |= IsInstant;
    }
}
