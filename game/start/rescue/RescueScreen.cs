using System.Globalization;
using App.Core.Bootloader;
using App.UI.Kit;
using App.UI.Splash;
using Localization.Scripts;
using Zerin.Engine;

namespace App.Start.Rescue;

/// <summary>One calm page: what happened, the days from which the children can go on, and a button.</summary>
internal sealed class RescueScreen : UiNode
{
    private const float Width = 1240;
    private const float RowWidth = 1080;
    private const float RowsHeight = 474;

    private readonly List<DayRow> _rows = [];
    private TaskCompletionSource<DataDay> _choice = new();

    public RescueScreen(DataRescue rescue) : base("Rescue")
    {
        Add(new Canvas());
        Add(new SkyDrawing());
        var days = new ScrollList("Days", new(RowWidth, RowsHeight)) { Ground = Palette.Paper, Anchors = Anchors.Top, At = new(0, -232) };
        var group = days.Content.Add(new ToggleGroup());
        foreach (var day in rescue.Days.Prepend(rescue.Saved))
        {
            var row = new DayRow(day, day == rescue.Saved ? Text("data_saved") : NameOf(day.Day));
            row.Toggle.Group = group;
            _rows.Add(row);
            days.Content.Children.Add(row);
        }

        _rows[0].Toggle.IsOn = true;
        var goOn = new PillButton("Go on", 480) { Key = "data_go_on", Anchors = Anchors.Bottom, At = new(0, 44) };
        goOn.Clicked += () => _choice.TrySetResult(_rows.Find(static row => row.Toggle.IsOn)!.Day); // One of a group is always on.
        var question = rescue switch
        {
            { Days.Count: 0 } => "data_nothing_to_do",
            { IsDamage: true } => "data_choose",
            _ => "data_choose_found",
        };
        var kept = rescue.KeptFile is { } file ? $"{Text("data_kept")} {file}" : "";
        Children.Add(new Panel("Panel", new(Width, 960))
        {
            Radius = Corner.Popup,
            Children =
            {
                new Text("Title", TypeSize.PanelTitle) { Key = rescue.IsDamage ? "data_damaged" : "data_found", Anchors = Anchors.Top, At = new(0, -64), Size = new(RowWidth, 84) },
                new Text("Question", TypeSize.Help) { Key = question, IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -156), Size = new(RowWidth, 52) },
                days,
                new Text("Kept", TypeSize.Smallest) { Words = kept, IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Bottom, At = new(0, 176), Size = new(RowWidth, 76) },
                goOn,
            },
        });
    }

    /// <summary>What the parents choose with the next press of the button.</summary>
    public Task<DataDay> NextChoice()
    {
        _choice = new();
        return _choice.Task;
    }

    private static string Text(string key) => ((LocalizedString)key).Value;

    private static string NameOf(DateOnly? day) => day is not { } known ? Text("data_put_back")
        : known == DateOnly.FromDateTime(Time.UtcNow.ToLocalTime()) ? Text("data_earlier_today")
        : Text("data_day").Replace("{day}", known.ToString("D", CultureInfo.GetCultureInfo(LocalizationSystem.SpokenLanguage)), StringComparison.Ordinal);

    /// <summary>A day with what each child had won by then.</summary>
    private sealed class DayRow : UiNode
    {
        private const char NoBreak = '\u00A0';
        private const float ChildrenWidth = RowWidth - 36 - 130;

        private readonly Plate _plate = new() { Radius = Corner.Card };
        private readonly Badge _mark = new("Chosen", Icon.Check, Tone.Go) { Anchors = Anchors.Right, At = new(-28, 0) };

        public DayRow(DataDay day, string words) : base(words)
        {
            Day = day;
            Add(_plate);
            Toggle = Add(new Toggle());
            Toggle.Changed += _ => Show();
            // Each child has a line, so that one can read who had what. Beside each other, "Anna-Maria" would be parted at her hyphen.
            var children = new Text("Children", TypeSize.Smallest) { Words = string.Join('\n', day.Children.Select(Describe)), IsForReading = true, Colour = Palette.SoftInk, Align = TextAlign.Left };
            var height = children.Label.Measure(ChildrenWidth).Y;
            Size = new(RowWidth, 66 + height + 16);
            Children.Add(new Text("When", TypeSize.SmallestWord) { Words = words, Align = TextAlign.Left }.Inset(36, 12, 130, height + 16));
            Children.Add(children.Inset(36, 66, 130, 16));
            Children.Add(_mark);
            Show();
        }

        public DataDay Day { get; }

        public Toggle Toggle { get; }

        private static string Describe((string Name, int Stars, int Tickets) child) => Text("data_child")
            .Replace("{name}", child.Name, StringComparison.Ordinal)
            .Replace("{stars}", child.Stars.ToString(CultureInfo.CurrentCulture), StringComparison.Ordinal)
            .Replace("{tickets}", child.Tickets.ToString(CultureInfo.CurrentCulture), StringComparison.Ordinal)
            .Replace(' ', NoBreak);

        private void Show()
        {
            _mark.Active = Toggle.IsOn;
            (_plate.Fill, _plate.Border, _plate.BorderWidth) = Toggle.IsOn ? (Palette.TintMint, Palette.Go, 5) : (Palette.Field, Palette.Line, 3);
        }
    }
}
