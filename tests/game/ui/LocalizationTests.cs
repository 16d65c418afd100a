using App.UI.Kit;
using Localization.Scripts;
using Zerin.Engine;

namespace Kivo.Tests.Ui;

public sealed class LocalizationTests
{
    private static readonly string[] Languages = ["en-us", "vi-vn"];

    [Fact]
    public void A_new_language_changes_what_is_on_the_screen_and_a_broken_one_nothing()
    {
        using var game = new SampleStage(static () => [new UiNode("Screen", new Canvas()) { Children = { new Text("Title", TypeSize.Title) { Key = "126" } } }]);
        Assert.True(game.Reads("Log out"));

        Assert.True(Change(game, "VI-VN"));
        Assert.True(game.Reads("Đăng xuất"));

        Assert.False(Change(game, "ja-jp"));
        Assert.True(game.Reads("Đăng xuất"));

        Assert.True(Change(game, "en-us"));
        Assert.True(game.Reads("Log out"));
    }

    [Theory]
    [InlineData("1", "One, two")]
    [InlineData("1-title", "One, two")]
    [InlineData("2", "First")]
    [InlineData("3", null)]
    [InlineData("4", null)]
    [InlineData("5", "No \"quotes\" lost")]
    public void Texts_are_found_by_their_keys(string key, string? text)
    {
        const string Table = "any,en,lt,Child/Parent-Facing\r\n1,a,\"One, two\",Parent\r\n2,b,First\r\n2,c,Second\r\n3,only English\r\n5,d,No \"quotes\" lost\r\n";
        var shipped = new MemoryFolder();
        shipped.WriteText("LocalizationSettings/localization_settings.json", """{ "language_code": "en-us", "font_code": "" }""");
        shipped.WriteText("catalog.json", """{ "assets": { "text_localization_en-us": { "file": "table.csv" } } }""");
        shipped.WriteText("table.csv", Table);
        using var game = new SampleStage(shipped: shipped);

        Assert.Equal(text, LocalizationSystem.GetLocalizedValue(key));
        Assert.Equal(key.StartsWith('1') ? "Parent" : null, LocalizationSystem.GetLocalizedFont(key.Split('-')[0]));
    }

    [Fact]
    public void Every_text_is_there_once_in_every_language()
    {
        var tables = Languages.Select(static code => SampleStage.Shipped
            .ReadText($"LocalizationSettings/text_localization_{code}.csv")!.Trim().Split('\n').Select(static line => line.Split(',')[0]).Order()).ToArray();

        Assert.Single(tables.Select(static keys => string.Join('\n', keys)).Distinct());
        Assert.Equal(tables[0].Distinct(), tables[0]);
    }

    private static bool Change(GameDriver game, string code)
    {
        var change = LocalizationSystem.ChangeToTargetLanguage(code);
        game.RunUntil(() => change.IsCompleted);
        game.Step();
        return change.IsCompletedSuccessfully;
    }
}
