/*
 * Writes faulty JSON lists into a temporary folder and checks the SourceException that Sources
 * throws on reading them. One test reads a single list, the other reads two lists of one folder
 * together. xUnit makes a new instance for each case, so a case sees only its own files.
 */
using ContentPack.Building;

namespace ContentPack.Tests;

public sealed class SourceTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("sources");

    public void Dispose() => _folder.Delete(recursive: true);

    [Theory]
    [InlineData("""[{ "id": "a", "text": "One." }, { "id": "a", "text": "Two." }]""", "content/lines.json, \"a\": two entries are called so")]
    [InlineData("""[{ "id": "a" }]""", "content/lines.json: Required property 'Text' not found")]
    [InlineData("""[{ "id": "a", "text": "One.", "sai": "Wun." }]""", "content/lines.json: Could not find member 'sai'")]
    public void A_mistake_in_a_list_is_told_with_its_place(string list, string message)
    {
        File.WriteAllText(Path.Combine(_folder.FullName, "lines.json"), list);

        var mistake = Assert.Throws<SourceException>(() => new Sources(_folder.FullName).ReadList<Line>("lines.json", static line => line.Id));

        // The message speaks of "content/" although the folder is a temporary one. Only its
        // beginning is compared, so more detail may follow.
        Assert.StartsWith(message, mistake.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Two_lists_of_one_folder_can_not_use_the_same_name()
    {
        var voices = _folder.CreateSubdirectory("voices").FullName;
        // Within each file the name is used once, so the clash shows only when both are read
        // together. The message then names the folder and not a file.
        File.WriteAllText(Path.Combine(voices, "books.json"), """[{ "id": "again", "text": "Read it again!" }]""");
        File.WriteAllText(Path.Combine(voices, "songs.json"), """[{ "id": "again", "text": "Sing it again!" }]""");

        var mistake = Assert.Throws<SourceException>(() => new Sources(_folder.FullName).ReadLists<Line>("voices", static line => line.Id));

        Assert.Equal("content/voices, \"again\": two entries are called so", mistake.Message);
    }
}
