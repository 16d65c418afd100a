using Zerin.State;

namespace App.Onboarding.Scripts.ProfileForm;

/// <summary>What has been filled in so far; 0 stands for nothing chosen.</summary>
public sealed class ProfileFormDataState : State
{
    public string Name { get; set; } = "";

    public int Year { get; set; }

    public int Month { get; set; }

    /// <summary>The first one asks for the year.</summary>
    public IReadOnlyList<string> YearsOptions { get; set; } = [];

    /// <summary>The first one asks for the month.</summary>
    public IReadOnlyList<string> MonthsOptions { get; set; } = [];

    public bool ShowNameError { get; set; }

    public bool ShowYearError { get; set; }

    public bool ShowMonthError { get; set; }
}
