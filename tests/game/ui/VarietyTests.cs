using App.UI.Audio;

namespace Kivo.Tests.Ui;

public sealed class VarietyTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    public void No_line_is_heard_twice_running_and_none_is_forgotten(int count)
    {
        using var game = new SampleStage();
        string[] lines = [.. Enumerable.Range(0, count).Select(static number => $"praise {number}")];
        var heard = Enumerable.Range(0, 100).Select(_ =>
        {
            Variety.OneOf(["almost", "not yet"]); // Something else is said between.
            return Variety.OneOf(lines);
        }).ToArray();
        Assert.Equal(lines, heard.OfType<string>().Distinct().Order());
        Assert.True(count < 2 || heard.Zip(heard.Skip(1)).All(static pair => pair.First != pair.Second));
    }
}
