
namespace ContentPack.Rules;

/// <summary>Each everyday word can be seen and heard, alone and in its sentence.</summary>
public sealed class WordsAreComplete : IRule
{
    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        var words = pack.Read(pack.MainCatalog.Replace("catalog.json", "words/pictures.json", StringComparison.Ordinal));
        return
            from word in words.Properties()
            from address in (string[])[$"shared_images_words_{word.Value}", $"voice_word_{word.Value}", $"voice_sentence_{word.Value}"]
            where !pack.Shared.Contains(address)
            select new Fault(pack.MainCatalog, $"\"{word.Name}\"", $"'{address}' is missing");
    }
}
