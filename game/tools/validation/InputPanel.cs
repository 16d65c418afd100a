using System.Globalization;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ActivityValidation.Scripts;

/// <summary>What a tester asks for.</summary>
public sealed class InputPanel : Component
{
    /// <summary>Stands for the chests of all lessons, behind the kinds of games.</summary>
    public const string WordPictures = "Word pictures";

    private const int NewestVersion = 0;

    /// <summary>The first entry stands for all kinds.</summary>
    public required Chooser Kind { get; init; }

    /// <summary>"2340, 1 3" is an activity, and the third lesson of the first level. Empty for the whole course.</summary>
    public required InputBox Ids { get; init; }

    /// <summary>Empty for the newest.</summary>
    public required InputBox Version { get; init; }

    /// <summary>Of the path whose lessons are looked at.</summary>
    public required InputBox Locale { get; init; }

    /// <summary>Everything that was looked at comes into the log.</summary>
    public required Switch Verbose { get; init; }

    public required PillButton Submit { get; init; }

    /// <summary>Null for all kinds.</summary>
    public string? WantedKind => Kind.Value > 0 ? Kind.Options[Kind.Value] : null;

    public bool WantsOnlyWords => WantedKind == WordPictures;

    public IReadOnlyList<string> Entries => Ids.Field.Value.Split([',', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>Null for what is no number.</summary>
    public int? WantedVersion => string.IsNullOrWhiteSpace(Version.Field.Value) ? NewestVersion
        : int.TryParse(Version.Field.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var version) ? version : null;
}
