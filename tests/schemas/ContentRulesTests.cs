using Google.Protobuf;
using Kivo.Rules;

/// <summary>The builder, the service and the game all trust these.</summary>
public class ContentRulesTests
{
    private const string Stars = """[{ "minimum": 0.9, "stars": 3 }, { "minimum": 0.5, "stars": 2 }, { "stars": 1 }]""";

    [Theory]
    [InlineData("""{ "mode": "CUTOUT", "boards": [{ "boardImagePath": "farm", "pieces": [{ "id": 1, "x": -3, "y": -5, "imagePath": "cow" }, { "id": 2, "imagePath": "pig" }] }] }""")]
    [InlineData("""{ "mode": "CUTOUT", "boards": [{ "boardImagePath": "farm" }] }""", "Board 1 needs pieces.")]
    [InlineData("""{ "mode": "CUTOUT", "boards": [{ "boardImagePath": "farm", "pieces": [{ "id": 2, "imagePath": "cow" }] }] }""", "numbered from 1")]
    [InlineData("""{ "mode": "CUTOUT", "boards": [{ "boardImagePath": "farm", "pieces": [{ "id": 1 }] }] }""", "each of its pieces an image_path")]
    [InlineData("""{ "mode": "CUTOUT", "boards": [{ "pieces": [{ "id": 1 }] }, {}] }""", "A cut-out needs 1 in boards, not 2.")]
    [InlineData("""{ "mode": "JIGSAW" }""", "A jigsaw needs 3 in boards, not 0.")]
    [InlineData("null", "needs 3 in boards")]
    [InlineData("""{ "mode": "CUTOUT", "boards": [{ "boardImagePath": "farm", "pieces": [{ "id": 1, "x": 107900, "imagePath": "cow" }] }] }""", "Piece 1 has its place at 107900, 0")]
    [InlineData("""{ "mode": "CUTOUT", "boards": [{ "boardImagePath": "farm", "pieces": [{ "id": 1, "y": -1200, "imagePath": "cow" }] }] }""", "Piece 1 has its place at 0, -1200")]
    public void A_puzzle_that_could_never_be_finished_is_refused(string game, params string[] faults) =>
        AssertFaults(LpPuzzle.GetPuzzleContentResponse.Parser.ParseJson($$"""{ "activityScoring": { "starsEarned": {{Stars}} }, "game": {{game}} }"""), faults);

    [Theory]
    [InlineData("pageCoverFront pageSpread pageCoverBack timeSettings.duration=9 bookSettings playerSettings")]
    [InlineData("pageSpread pageCoverBack timeSettings.duration=9 bookSettings playerSettings", "a cover that opens")]
    [InlineData("pageCoverFront pageSpread pageCoverBack timeSettings.duration=9", "a title and a size", "held upright")]
    [InlineData("pageCoverFront pageSpread pageCoverBack timeSettings.duration=long bookSettings playerSettings", "a length in seconds")]
    [InlineData("pageCoverFront pageSpread pageCoverBack timeSettings bookSettings playerSettings", "a length in seconds")]
    [InlineData("pageCoverFront.content=lost pageSpread pageCoverBack timeSettings.duration=9 bookSettings playerSettings time.start=soon", "a number as start", "names 'lost'")]
    [InlineData("]", "the list of its things")]
    public void A_book_that_could_not_be_opened_is_refused(string components, params string[] faults)
    {
        var things = components.Split(' ').Select(static component => component.Split('.', '=')).Select(static part =>
            $$"""{ "uuid": "{{part[0]}}", "components": { "{{part[0]}}": { {{(part.Length > 1 ? $"\"{part[1]}\": \"{part[2]}\"" : "")}} } } }""");
        var text = components == "]" ? components : $"[{string.Join(',', things)}]";
        var book = LpBook.GetBookContentResponse.Parser.ParseJson($$"""{ "activityScoring": { "starsEarned": {{Stars}} }, "game": {} }""");
        book.Game.BookContent = text;
        AssertFaults(book, faults);
    }

    [Theory]
    [InlineData($$"""{ "starsEarned": {{Stars}} }""")]
    [InlineData("null", "stars_earned needs 3 entries")]
    [InlineData("""{ "starsEarned": [{ "minimum": 0.9, "stars": 3 }, { "minimum": 0.5, "stars": 1 }] }""", "stars_earned needs 3 entries")]
    [InlineData("""{ "starsEarned": [{ "minimum": 90, "stars": 3 }, { "minimum": 0.5, "stars": 2 }, { "stars": 1 }] }""", "which nobody can reach")]
    [InlineData("""{ "starsEarned": [{ "minimum": 0.5, "stars": 3 }, { "minimum": 0.9, "stars": 2 }, { "stars": 1 }] }""", "from the highest minimum")]
    public void Each_kind_has_stars_that_fall_with_the_score(string scoring, params string[] faults) =>
        AssertFaults(LpArt.GetArtContentResponse.Parser.ParseJson($$"""{ "environment": { "background": "flower" }, "activityScoring": {{scoring}} }"""), faults);

    [Theory]
    [InlineData("pig", "hen")]
    [InlineData("pig", "pig", "'pig' is right and wrong")]
    public void No_picture_is_right_and_wrong_in_one_round(string right, string wrong, params string[] faults) =>
        AssertFaults(LpReadForMeaning.GetReadForMeaningContentResponse.Parser.ParseJson($$"""
            {
              "activityScoring": { "starsEarned": {{Stars}} },
              "game": { "rounds": [{ "prompt": { "text": "a pink pig", "audio": "pink" }, "correctWord": { "image": "{{right}}" }, "incorrectWords": [{ "image": "{{wrong}}" }] }] }
            }
            """), faults);

    private static void AssertFaults(IMessage content, string[] faults) => Assert.Collection(
        ContentRules.FindFaults(content),
        [.. faults.Select(fault => (Action<string>)(found => Assert.Contains(fault, found, StringComparison.Ordinal)))]);
}
