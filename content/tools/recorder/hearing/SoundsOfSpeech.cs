namespace ContentPack.Recorder.Hearing;

/// <summary>What the recogniser calls the signs of the voice. Where speakers don't tell sounds apart, several are right.</summary>
internal static class SoundsOfSpeech
{
    private static readonly Dictionary<char, string[]> Names = """
        A EY|I AY|O OW|W AW|Y OY|i IY IH|ɪ IH IY AH|ᵻ AH IH UH EH|ə AH IH UH EH|ɐ AH IH UH EH|ᵊ AH IH UH EH|ʌ AH AA|ɛ EH AE|æ AE EH
        |ɑ AA AO AH|ɔ AO AA OW|u UW UH|ʊ UH UW AH|ɜ ER|ɚ ER AH
        |ʤ JH|ʧ CH|T T D|ɾ T D|ɡ G|ŋ NG N|ɹ R ER|ʃ SH|ʒ ZH JH|θ TH F|ð DH D TH|j Y IY|h HH|b B|d D T|f F|k K|l L|m M|n N|p P|s S Z|t T D|v V|w W|z Z S
        """.Split('|').Select(static line => line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        .ToDictionary(static line => line[0][0], static line => line[1..]);

    /// <summary>The names that are right for each sound. Stresses and stops have none.</summary>
    public static IReadOnlyList<string[]> Of(string signs) =>
        // "ɜɹ" is one sound to the recogniser.
        [.. signs.Replace("ɜɹ", "ɜ", StringComparison.Ordinal).Replace("əɹ", "ɚ", StringComparison.Ordinal)
            .Where(Names.ContainsKey).Select(static sign => Names[sign])];
}
