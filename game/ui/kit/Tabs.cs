using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Pages of one panel, of which one is shown.</summary>
public sealed class Tabs : UiNode
{
    private const float Height = 112;
    private const float Gap = 10;

    private readonly List<Entry> _entries = [];

    public Tabs(string name, float width, params ReadOnlySpan<string> keys) : base(name, new ToggleGroup(), new Plate { Radius = Plate.Pill, Fill = Palette.Field })
    {
        Size = new(width, Height);
        for (var i = 0; i < keys.Length; i++)
        {
            var (place, key) = (i, keys[i]);
            var entry = new Entry(key);
            entry.Toggle.Group = Get<ToggleGroup>();
            entry.Toggle.Changed += isOn => Choose(place, isOn);
            _entries.Add(entry);
            Children.Add(entry);
        }

        ShareRoom();
        _entries[0].Toggle.SetSilently(true);
        ShowChosen();
    }

    /// <summary>Place of the tab that the player chose.</summary>
    public event Action<int>? Changed;

    /// <summary>The tab itself, on while its page is shown.</summary>
    public Toggle this[int place] => _entries[place].Toggle;

    /// <summary>Takes a tab away; the others share its room.</summary>
    public void Hide(int place)
    {
        _entries[place].Active = false;
        ShareRoom();
    }

    private void ShareRoom()
    {
        var shown = _entries.FindAll(static entry => entry.Active);
        for (var i = 0; i < shown.Count; i++)
        {
            shown[i].Anchors = new(new((float)i / shown.Count, 0), new((i + 1f) / shown.Count, 1));
        }
    }

    private void Choose(int place, bool isOn)
    {
        ShowChosen();
        if (isOn)
        {
            UiSounds.Play(UiSounds.Tab);
            Changed?.Invoke(place);
        }
    }

    private void ShowChosen() => _entries.ForEach(static entry => entry.ShowState());

    private sealed class Entry : UiNode
    {
        private readonly Plate _plate = new() { Radius = Plate.Pill, Shadow = Shadow.Card };
        private readonly Text _text = new("Text", TypeSize.TicketsOnCard);

        public Entry(string key) : base(key)
        {
            Toggle = Add(new Toggle());
            _text.Key = key;
            Children.Add(new UiNode("Ground", _plate).Inset(Gap, Gap, Gap, Gap));
            Children.Add(_text.Inset(32, 0, 32, 0));
        }

        public Toggle Toggle { get; }

        public void ShowState()
        {
            _plate.Alpha = Toggle.IsOn ? 1 : 0;
            _text.Colour = Toggle.IsOn ? Palette.Ink : Palette.SoftInk;
        }
    }
}
