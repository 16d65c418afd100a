using System.Globalization;
using App.ErrorHandler.Scripts;
using Localization.Scripts;
using Zerin.Engine;
using Zerin.State;

namespace App.Bootloader;

/// <summary>Tells the parents that their data were damaged, and with what the game goes on.</summary>
internal static class RescueNews
{
    private const string DayPlaceholder = "{day}";

    /// <summary>Ends when they have read it.</summary>
    public static async Task Tell(CancellationToken ct)
    {
        if (StartOptions.Current.Family is not { } family || (await family.WaitAsync(ct)).Rescue is not { } rescue)
        {
            return;
        }

        var popup = GlobalContext.Need<ErrorPopup>();
        popup.Show(0, new(WordsFor(rescue), ((LocalizedString)"gate_ok").Value, ErrorDisplayInfo.ActionType.Dismiss));
        await Loop.Until(() => !popup.IsShown, ct);
        // A restart of the game in the same program has nothing new to tell.
        StartOptions.Current = StartOptions.Current with { Family = Task.FromResult(await family.WaitAsync(ct) with { Rescue = null }) };
    }

    private static string WordsFor(DataRescue rescue)
    {
        var words = rescue.Day is { } day
            ? ((LocalizedString)"data_rescued_day").Value.Replace(DayPlaceholder, day.ToString("D", CultureInfo.GetCultureInfo(LocalizationSystem.SpokenLanguage)), StringComparison.Ordinal)
            : ((LocalizedString)"data_rescued").Value;
        return rescue.KeptFile is { } file ? $"{words}\n\n{((LocalizedString)"data_kept").Value}\n{file}" : words;
    }
}
