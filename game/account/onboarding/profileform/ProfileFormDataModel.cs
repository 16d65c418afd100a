using System.Globalization;
using Localization.Scripts;
using Zerin.Engine;
using Zerin.State;

namespace App.Onboarding.Scripts.ProfileForm;

/// <summary>Knows what a family has to tell about a new child, and what of it is still missing.</summary>
public sealed class ProfileFormDataModel : Model<ProfileFormDataState>
{
    public const int LongestName = 32;

    private const int YearsBack = 50;
    private const string YearPrompt = "1190";
    private const string MonthPrompt = "1191";

    public ProfileFormDataModel() : base(new ProfileFormDataState())
    {
        var thisYear = Time.UtcNow.ToLocalTime().Year;
        State.YearsOptions = [((LocalizedString)YearPrompt).Value, .. Enumerable.Range(0, YearsBack + 1).Select(back => Number(thisYear - back))];
        State.MonthsOptions = [((LocalizedString)MonthPrompt).Value, .. Enumerable.Range(1, 12).Select(Number)];
    }

    public string Name => State.Name;
    public IReadOnlyList<string> YearsOptions => State.YearsOptions;
    public IReadOnlyList<string> MonthsOptions => State.MonthsOptions;
    public bool ShowNameError => State.ShowNameError;
    public bool ShowYearError => State.ShowYearError;
    public bool ShowMonthError => State.ShowMonthError;

    public bool IsNameReady => Name.Length is >= 1 and <= LongestName;
    public bool IsYearReady => State.Year is >= 1900 and <= 9999;
    public bool IsMonthReady => State.Month is >= 1 and <= 12;
    public bool IsFormReady => IsNameReady && IsYearReady && IsMonthReady;

    /// <summary>Year and month, as in 2019-07.</summary>
    public string BirthInfo => string.Create(CultureInfo.InvariantCulture, $"{State.Year}-{State.Month:00}");

    public void NameChanged(string input)
    {
        // Blanks alone would make a child without a name, and who types in a hurry means capitals.
        var name = input.Trim();
        State.Name = name.Any(char.IsUpper) ? name : CultureInfo.InvariantCulture.TextInfo.ToTitleCase(name);
        State.ShowNameError = Name.Length > 0 && !IsNameReady;
        NotifyListeners();
    }

    public void YearChanged(int index)
    {
        State.Year = index == 0 ? 0 : int.Parse(YearsOptions[index], CultureInfo.InvariantCulture);
        State.ShowYearError = !IsYearReady;
        NotifyListeners();
    }

    public void MonthChanged(int index)
    {
        State.Month = index;
        State.ShowMonthError = !IsMonthReady;
        NotifyListeners();
    }

    public void ClearFormData()
    {
        State.Name = "";
        (State.Year, State.Month) = (0, 0);
        State.ShowNameError = State.ShowYearError = State.ShowMonthError = false;
        NotifyListeners();
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
