using ContentPack.Building;

namespace ContentPack.Speech;

/// <summary>Gives a game the addresses of what is said in it: <c>voices.AddressOf("I'm hungry.", "gus")</c>.</summary>
/// <param name="lines">All that can be said.</param>
/// <param name="sheet">The game's own catalog, which gets what no other catalog has.</param>
public sealed class Voices(SpokenLines lines, CatalogSheet sheet)
{
    /// <summary>
    /// A line that nobody has recorded yet has an address, too: of a short silence. The builder lists such lines at its end.
    /// </summary>
    public string AddressOf(string text, string speaker = Recordings.Narrator)
    {
        if (lines.FindEverywhere(speaker, text) is { } known)
        {
            return known;
        }

        var file = lines.Share(speaker, text);
        var address = $"voice_{speaker}_{Path.GetFileNameWithoutExtension(file)}";
        if (!sheet.Addresses.Contains(address))
        {
            sheet.AddName(address, file);
        }

        return address;
    }

    /// <summary>What letters sound like in a word: "ow" in "owl". Alone, and as children learn them first, they are a line: "/ow/".</summary>
    public string SoundOf(string letters, string word) => AddressOf(lines.Letters.TextOf(letters, word));

    /// <summary>Under an address of the game's own, where its content has no field for the line.</summary>
    public void Add(string address, string text, string speaker = Recordings.Narrator) => sheet.AddName(address, lines.Share(speaker, text));

    /// <summary>For the kinds of activities that have no catalog: the place from which the recording is fetched.</summary>
    public string PlaceOf(string text, string speaker = Recordings.Narrator) => $"/{Activities.ActivityFile.Folder}/{lines.Share(speaker, text)}";
}
