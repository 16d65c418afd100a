using App.Account;
using App.Account.Children;
using App.Loading;
using App.UI.Buttons;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Onboarding.Scripts.ProfileForm;

/// <summary>Asks for a new child's name and month of birth, and makes the child.</summary>
public sealed class ProfileForm : Component
{
    private const int FirstLevel = 1;

    private readonly FlowGuard _guard = new();
    private readonly ProfileFormDataModel _dataModel = new();

    /// <summary>The child is there, and the family is loaded anew.</summary>
    public event Action? OnDone;

    /// <summary>Nobody wants a new child after all.</summary>
    public event Action? OnBack;

    public required AccountModel Account { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required TextField Name { get; init; }
    public required DropDown Year { get; init; }
    public required DropDown Month { get; init; }
    public required TapMe YearHint { get; init; }
    public required TapMe MonthHint { get; init; }
    public required Node ErrorName { get; init; }
    public required Node ErrorYear { get; init; }
    public required Node ErrorMonth { get; init; }
    public required RoundButton DoneButton { get; init; }
    public required RoundButton BackButton { get; init; }
    public required Greeting Greeting { get; init; }

    /// <summary>Loads the family anew.</summary>
    public static async Task GetProfileInfo(AccountModel account)
    {
        await account.GetAccount(account.AccountUuid);
        await account.ProfileModel.GetProfileInfoFromApi(account.ProfileUuids);
    }

    /// <summary>Makes a child without asking anybody. Null when that failed.</summary>
    public Task<string?> CreateDefaultProfile() => Account.ProfileModel.CreateDefaultChild(Account.GroupUuid ?? "");

    protected override void OnCreate()
    {
        _dataModel.AddListener(OnFormChange);
        (Year.Options, Month.Options) = (_dataModel.YearsOptions, _dataModel.MonthsOptions);
    }

    protected override void OnEnable()
    {
        Name.Value = ""; // Not silently: the letters below begin with capitals again.
        Year.SetSilently(0);
        Month.SetSilently(0);
        _dataModel.ClearFormData();
        Name.Changed += _dataModel.NameChanged;
        Year.Changed += _dataModel.YearChanged;
        Month.Changed += _dataModel.MonthChanged;
        Year.StateChanged += OnBirthday;
        Month.StateChanged += OnBirthday;
        DoneButton.Clicked += Done;
        BackButton.Clicked += Back;
    }

    protected override void OnDisable()
    {
        Name.Changed -= _dataModel.NameChanged;
        Year.Changed -= _dataModel.YearChanged;
        Month.Changed -= _dataModel.MonthChanged;
        Year.StateChanged -= OnBirthday;
        Month.StateChanged -= OnBirthday;
        DoneButton.Clicked -= Done;
        BackButton.Clicked -= Back;
    }

    private void OnFormChange(ProfileFormDataState state)
    {
        ShowDoneButton();
        ErrorName.Active = state.ShowNameError;
        ErrorYear.Active = state.ShowYearError;
        ErrorMonth.Active = state.ShowMonthError;

        // The done button comes last, so what is still missing has to say so itself.
        YearHint.Enabled = _dataModel.IsNameReady && !_dataModel.IsYearReady;
        MonthHint.Enabled = _dataModel.IsNameReady && _dataModel.IsYearReady && !_dataModel.IsMonthReady;
        (Greeting.Voice, Greeting.TitleKey) = _dataModel switch
        {
            { IsNameReady: false } => ("voice_what_is_your_name", "onboarding_name"),
            { IsFormReady: false } => ("voice_when_is_your_birthday", "onboarding_birthday"),
            _ => (OwnMedia.TapGreen, "onboarding_birthday"),
        };
        Greeting.PutOff(); // A name has many letters.
    }

    private void OnBirthday(ControlState state)
    {
        if (state == ControlState.Pressed)
        {
            Greeting.GoOn();
        }
    }

    private void ShowDoneButton()
    {
        if (_dataModel.IsFormReady && !DoneButton.Active)
        {
            DoneButton.PopIn();
        }

        DoneButton.Active = _dataModel.IsFormReady;
    }

    private void Back()
    {
        if (!_guard.IsBusy)
        {
            OnBack?.Invoke();
        }
    }

    private void Done() => Loop.Forget(_guard.Run(async () =>
    {
        DoneButton.Active = false;
        LoadingScreen.ShowIndicator();
        try
        {
            if (await CreateProfile().WaitAsync(Token) is null)
            {
                // What was typed is still there, to be tried again.
                ShowDoneButton();
                return;
            }

            await GetProfileInfo(Account).WaitAsync(Token);
        }
        finally
        {
            LoadingScreen.HideIndicator();
        }

        OnDone?.Invoke();
    }));

    private Task<string?> CreateProfile() => Account.ProfileModel.CreateChild(
        Account.GroupUuid ?? "",
        FirstLevel,
        new PsProfile.ProfileDetails { FirstName = _dataModel.Name, LastName = "", Birthdate = _dataModel.BirthInfo });
}
