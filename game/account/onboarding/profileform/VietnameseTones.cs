using System.Text;

namespace App.Account.Onboarding.ProfileForm;

/// <summary>Puts the five tone marks where Vietnamese families write them.</summary>
internal static class VietnameseTones
{
    /// <summary>The keys of the marks, in the order of <see cref="Marks"/>.</summary>
    public const string Keys = "´`?~.";

    private const string Marks = "\u0301\u0300\u0309\u0303\u0323";
    private const string Vowels = "aeiouy";

    /// <summary>The name with that mark on its last word. The same mark again takes it away; without a vowel nothing changes.</summary>
    public static string Put(string name, char key)
    {
        var place = PlaceIn(name);
        if (place < 0)
        {
            return name;
        }

        var mark = Marks[Keys.IndexOf(key, StringComparison.Ordinal)];
        var letter = name[place].ToString().Normalize(NormalizationForm.FormD);
        var bare = string.Concat(letter.Where(static sign => !Marks.Contains(sign)));
        return name[..place] + (letter.Contains(mark) ? bare : bare + mark).Normalize(NormalizationForm.FormC) + name[(place + 1)..];
    }

    private static int PlaceIn(string name)
    {
        var end = name.Length;
        while (end > 0 && char.IsLetter(name[end - 1]) && !IsVowel(name[end - 1]))
        {
            end--;
        }

        var start = end;
        while (start > 0 && IsVowel(name[start - 1]))
        {
            start--;
        }

        // "qu" and "gi" sound like one consonant.
        if (end - start > 1 && start > 0 && $"{name[start - 1]}{name[start]}".ToLowerInvariant() is "qu" or "gi")
        {
            start++;
        }

        for (var place = end - 1; place >= start; place--)
        {
            if ("ăâêôơư".Contains(Bare(name[place])))
            {
                return place;
            }
        }

        return end == start ? -1 : end == name.Length && end - start > 1 ? end - 2 : end - 1;
    }

    private static bool IsVowel(char letter) => Vowels.Contains(letter.ToString().Normalize(NormalizationForm.FormD).ToLowerInvariant()[0]);

    /// <summary>In small and without its tone.</summary>
    private static char Bare(char letter) =>
        string.Concat(letter.ToString().Normalize(NormalizationForm.FormD).Where(static sign => !Marks.Contains(sign))).Normalize(NormalizationForm.FormC).ToLowerInvariant()[0];
}
