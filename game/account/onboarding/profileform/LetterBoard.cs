using App.UI.Kit;
using Localization.Scripts;
using Zerin.Engine;

namespace App.Account.Onboarding.ProfileForm;

/// <summary>The letters of names. A name begins with a capital.</summary>
internal sealed class LetterBoard : TypingKeys
{
    private const int Columns = 10;

    private static readonly string[] Rows = ["qwertyuiop", "asdfghjkl", $"zxcvbnm-{Eraser}"];

    // Most names there are two words, and none has a hyphen.
    private static readonly string[] VietnameseRows = ["ăâđêôơư" + VietnameseTones.Keys, .. Rows[..^1], $"zxcvbnm{Space}{Eraser}"];

    private readonly TextField _field;

    public LetterBoard(string name, float width, TextField field) : this(name, width, field, LocalizationSystem.SpokenLanguage == "vi-vn") { }

    private LetterBoard(string name, float width, TextField field, bool isVietnamese)
        : base(name, width, isVietnamese ? VietnameseRows : Rows, Columns, isVietnamese ? 96 : 108, isVietnamese ? 104 : 122, field)
    {
        _field = field;
        field.Changed += _ => ShowCase();
        ShowCase();
    }

    private bool BeginsWord => _field.Value.Length == 0 || !char.IsLetter(_field.Value[^1]);

    protected override string Append(string text, string letter) =>
        VietnameseTones.Keys.Contains(letter, StringComparison.Ordinal) ? VietnameseTones.Put(text, letter[0]) : text + letter;

    private void ShowCase()
    {
        foreach (var letter in Letters)
        {
            letter.Words = BeginsWord ? letter.Words.ToUpperInvariant() : letter.Words.ToLowerInvariant();
        }
    }
}
