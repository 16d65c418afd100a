using System.Numerics;
using App.UI.Kit;
using Localization.Scripts;
using Zerin.Engine;

namespace App.Account.Onboarding.ProfileForm;

/// <summary>Letters to tap, for those who sit there without a keyboard. A name begins with a capital.</summary>
internal sealed class LetterBoard : UiNode
{
    private const float Gap = 14;
    private const float LetterShare = 0.58f; // Leaves room for the marks above capitals.
    private const string Eraser = "<";
    private const string Space = " ";

    private static readonly string[] Rows = ["qwertyuiop", "asdfghjkl", "zxcvbnm-" + Eraser];

    // Most names there are two words, and none has a hyphen.
    private static readonly string[] VietnameseRows = ["ăâđêôơư" + VietnameseTones.Keys, .. Rows[..^1], "zxcvbnm" + Space + Eraser];

    private readonly Opening _opening = new();
    private readonly TextField _field;
    private readonly List<Text> _letters = [];

    public LetterBoard(string name, float width, TextField field) : base(name)
    {
        _field = field;
        Add(_opening);
        var isVietnamese = LocalizationSystem.SpokenLanguage == "vi-vn";
        var (rows, keyHeight, lineHeight) = isVietnamese ? (VietnameseRows, 96f, 104f) : (Rows, 108f, 122f);
        Size = new(width, ((rows.Length - 1) * lineHeight) + keyHeight);
        for (var row = 0; row < rows.Length; row++)
        {
            var keys = new UiNode("Row", new Row { Spacing = Gap }) { Anchors = Anchors.TopEdge, At = new(0, -row * lineHeight), Size = new(0, keyHeight) };
            var keyWidth = ((width + Gap) / Math.Max(rows[row].Length, Rows[0].Length)) - Gap;
            foreach (var letter in rows[row])
            {
                keys.Children.Add(MakeKey(letter.ToString(), new(keyWidth, keyHeight)));
            }

            Children.Add(keys);
        }

        field.Changed += _ => ShowCase();
        ShowCase();
    }

    private bool BeginsWord => _field.Value.Length == 0 || !char.IsLetter(_field.Value[^1]);

    private CardButton MakeKey(string letter, Vector2 size)
    {
        var key = new CardButton(letter, size) { Sound = UiSounds.Tab };
        if (letter is Eraser or Space)
        {
            var isEraser = letter == Eraser;
            key.Face.Children.Add(new UiNode("Icon", new IconDrawing { Icon = isEraser ? Icon.Erase : Icon.Space, Colour = Palette.Ink }) { Size = new(64) });
            key.Clicked += isEraser ? Erase : () => Write(Space);
        }
        else
        {
            var text = new Text("Letter", size.Y * LetterShare) { Words = letter, IsForReading = true, Size = size };
            _letters.Add(text);
            key.Face.Children.Add(text);
            key.Clicked += () => Write(text.Words);
        }

        return key;
    }

    private void Write(string letter)
    {
        // Whoever opens the questions with a double click has typed nothing.
        if (Time.Now - _opening.At >= Motion.SecondTapSeconds)
        {
            _field.Value = VietnameseTones.Keys.Contains(letter, StringComparison.Ordinal) ? VietnameseTones.Put(_field.Value, letter[0]) : _field.Value + letter;
            _field.TakeFocus();
        }
    }

    private void Erase()
    {
        if (_field.Value.Length > 0)
        {
            _field.Value = _field.Value[..^1];
        }

        _field.TakeFocus();
    }

    private void ShowCase()
    {
        foreach (var letter in _letters)
        {
            letter.Words = BeginsWord ? letter.Words.ToUpperInvariant() : letter.Words.ToLowerInvariant();
        }
    }

    private sealed class Opening : Component
    {
        public double At { get; private set; }

        protected override void OnEnable() => At = Time.Now;
    }
}
