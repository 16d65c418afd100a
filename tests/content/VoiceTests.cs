/*
 * Checks, against the content that Sources.Find locates, which sound line is chosen for letters in
 * a word, and that recordings hold a time for each word spoken.
 */
using ContentPack.Speech;
using Zerin.Engine;

namespace ContentPack.Tests;

public sealed class VoiceTests
{
    private readonly Sources _sources = Sources.Find();

    [Theory]
    [InlineData("sh", "ship", "/sh/")]
    [InlineData("ow", "snow", "/ow/")]
    [InlineData("ow", "owl", "/ow/ in owl")]
    [InlineData("i", "bike", "/i/ in bike")]
    [InlineData("i", "a word in no list", "/i/")]
    public void Letters_sound_as_in_their_word(string letters, string word, string line) =>
        Assert.Equal(line, new LetterSounds(_sources).TextOf(letters, word));

    [Fact]
    public void Every_recording_tells_when_each_of_its_words_begins()
    {
        // Lines starting with a slash are sounds without words to time; any other line fails if
        // the two counts differ.
        var silent = _sources.Recordings.All.Where(static line => !line.Key.Text.StartsWith('/'))
            .Where(static line => SpokenWord.ReadAll(File.ReadAllBytes(line.Value)).Count != SpokenWord.WordsOf(line.Key.Text).Count());
        Assert.Empty(silent);
    }
}
