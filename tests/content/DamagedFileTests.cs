namespace ContentPack.Tests;

[Collection(PackTests.Name)]
public sealed class DamagedFileTests(MadePack pack)
{
    private const string Picture = "content/thumbnails/2301.png";

    [Theory]
    [InlineData("activities/3300.json", "activities/2300.json", Picture, "questions.json")]
    [InlineData("lessons.json", "activities/2300.json", Picture)]
    [InlineData("shipped/catalog.json", "activities/2300.json", Picture)]
    public void Each_file_that_was_cut_off_is_named_and_nothing_else(params string[] files)
    {
        var before = files.ToDictionary(static file => file, file => File.ReadAllBytes(pack.PathOf(file)));
        var notes = pack.PathOf("activities/notes.json");
        try
        {
            File.WriteAllText(notes, "{}");
            foreach (var (file, bytes) in before)
            {
                File.WriteAllBytes(pack.PathOf(file), bytes[..(bytes.Length / 2)]);
            }

            Assert.Equal(files.Append("activities/notes.json").Order(StringComparer.Ordinal), pack.Read().FindFaults().Select(static fault => fault.File).Order(StringComparer.Ordinal));
        }
        finally
        {
            File.Delete(notes);
            foreach (var (file, bytes) in before)
            {
                File.WriteAllBytes(pack.PathOf(file), bytes);
            }
        }
    }
}
