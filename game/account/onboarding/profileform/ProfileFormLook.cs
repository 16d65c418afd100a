using App.Account;
using App.Account.Children;
using App.Account.Onboarding.ProfileForm;
using App.Audio;
using App.Loading;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.Onboarding.Scripts.ProfileForm;

/// <summary>The look of the questions about a new child.</summary>
internal static class ProfileFormLook
{
    private const float EdgeGap = 36;
    private const float Padding = 48;
    private const float Gap = 24;
    private const float ChooserWidth = 360;
    private const float FieldHeight = 112;
    private const float ErrorTop = Padding + FieldHeight + 6;
    private const float LettersTop = 214;
    private const float BelowLetters = 38;

    // Those who play here are as old as this, or a few years older.
    private const int YoungestAge = 3;

    public static UiNode Build()
    {
        var width = MathF.Min(1620, Screen.Width - 120);
        var room = width - (2 * Padding);
        var nameWidth = room - (2 * (ChooserWidth + Gap));
        var name = new InputBox("Name", nameWidth, FieldHeight) { Field = { MaxLength = ProfileFormDataModel.LongestName } };
        var letters = new LetterBoard("Letters", room, name.Field) { Anchors = Anchors.Top, At = new(0, -LettersTop) };
        var (year, month) = (new Chooser("Year", ChooserWidth) { FirstSeen = 1 + YoungestAge }, new Chooser("Month", ChooserWidth));
        var errorName = Error("onboarding_name_error", 0, nameWidth);
        var errorYear = Error("onboarding_year_error", nameWidth + Gap, ChooserWidth);
        var errorMonth = Error("onboarding_month_error", nameWidth + ChooserWidth + (2 * Gap), ChooserWidth);
        var done = new RoundButton("Done", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, EdgeGap) };
        done.Add(new TapMe());
        var back = new RoundButton("Back", Icon.Back) { Anchors = Anchors.TopLeft, At = new(EdgeGap, -EdgeGap), Sound = UiSounds.Back };
        var again = HearAgainButton.Make(x: HearAgainButton.NextPlace);
        var titleRoom = Screen.Width - (2 * (HearAgainButton.NextPlace + RoundButton.TopBarSize + Gap));
        var loadingScreen = GlobalContext.Need<ILoadingScreen>();
        var title = new Text("Title", TypeSize.Title) { Anchors = Anchors.Top, At = new(0, -36), Size = new(MathF.Min(1300, titleRoom), 130) };
        var greeting = new Greeting { LoadingScreen = loadingScreen, AudioPlayer = GlobalContext.Need<IAudioPlayer>(), Voice = "", Again = again, Title = title };
        return new UiNode(
            "Profile form",
            new ProfileForm
            {
                Account = GlobalContext.Need<AccountModel>(),
                LoadingScreen = loadingScreen,
                Name = name.Field,
                Year = year.DropDown,
                Month = month.DropDown,
                YearHint = year.Add(new TapMe()),
                MonthHint = month.Add(new TapMe()),
                ErrorName = errorName,
                ErrorYear = errorYear,
                ErrorMonth = errorMonth,
                DoneButton = done,
                BackButton = back,
                Greeting = greeting,
            },
            new FormKeys { First = name.Field, Choosers = [year, month], DoneButton = done },
            greeting)
        {
            Anchors = Anchors.Fill,
            Active = false,
            Children =
            {
                title,
                new Panel("Questions", new(width, LettersTop + letters.Size.Y + BelowLetters))
                {
                    Fill = Palette.Cream,
                    Radius = Corner.Panel,
                    Shadow = Shadow.Popup,
                    Anchors = Anchors.Top,
                    At = new(0, -176),
                    Children =
                    {
                        letters,
                        new UiNode("Fields", new Row { Spacing = Gap }) { Anchors = Anchors.TopEdge, At = new(0, -Padding), Size = new(-2 * Padding, FieldHeight), Children = { name, year, month } },
                        errorName,
                        errorYear,
                        errorMonth,
                    },
                },
                back,
                again,
                done,
            },
        };
    }

    private static Text Error(string key, float x, float width) => new(key, TypeSize.Smallest)
    {
        Key = key,
        IsForReading = true,
        Colour = Palette.CoralLip,
        Align = TextAlign.Left,
        Anchors = Anchors.TopLeft,
        At = new(Padding + x + 12, -ErrorTop),
        Size = new(width - 12, 44),
        Active = false,
    };
}
