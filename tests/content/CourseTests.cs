/*
 * Checks the rules by which the course is put together, on the real course of the shared pack.
 * Some tests go through its games in order and ask what a child knows or has met by then; others
 * give Course.Alike pairs of words whose answer is settled in the test data. The last group reads
 * small faulty YAML texts with an EntryReader of its own and compares the message. Many
 * expectations name real words, lessons and numbers, so changes to the content can break them.
 */
using System.Collections;
using ContentPack.Building;
using ContentPack.Games.WordGames;
using ContentPack.Lessons;
using ContentPack.Reading;

namespace ContentPack.Tests;

[Collection(PackTests.Name)]
public sealed class CourseTests(MadePack pack)
{
    /// <summary>
    /// The only word the reader of faulty texts needs; there it stands for "fish" too, as only the
    /// keys matter.
    /// </summary>
    private static readonly Word Hen = new("hen", "chicken", "animals", "The hen has five eggs.");

    private Course Course => pack.Course;

    [Fact]
    public void Games_keep_the_numbers_under_which_families_have_their_stars()
    {
        var numbers = Course.Games.ToDictionary(static game => $"{game.Lesson.Id}/{game.Kind}", static game => game.Number);
        Assert.Distinct(numbers.Values);
        // Three numbers written down here on purpose: if the numbering changes, stars already
        // earned would belong to other games.
        Assert.Equal((5188, 2340, 49075), (numbers["farm-4/puzzle_jigsaw"], numbers["picnic-2/puzzle"], numbers["garden-1/word_tapper"]));
    }

    /// <summary>
    /// Both start from the same sources and neither knows of the other's game. Simply taking the
    /// next free number would give both the same one, so the lesson and kind have to decide it.
    /// </summary>
    [Fact]
    public void Two_people_who_each_add_a_game_give_them_different_numbers() =>
        Assert.NotEqual(new Numbers(Course.Sources).Of("desert-1", "word_tapper"), new Numbers(Course.Sources).Of("volcano-1", "word_tapper"));

    [Fact]
    public void Wrong_answers_are_known_by_then_and_can_not_be_right()
    {
        foreach (var game in Course.Games.Where(static game => game.Kind == "word_tapper"))
        {
            foreach (var right in game.Read<IReadOnlyList<Word>>())
            {
                var wrong = Course.WrongAnswers.For(game, right, 4);
                // Four are asked for, but there may be fewer when little is known yet; with less
                // than two there would be hardly a choice.
                Assert.InRange(wrong.Count, 2, 4);
                Assert.DoesNotContain(wrong, word => word == right || Course.Alike.ArePictures(word, right) || Course.Alike.AreSounds(word, right));
                // Except leaves the wrong answers that the child hasn't learnt by this game, and
                // there must be none.
                Assert.Empty(wrong.Except(Course.Recall.KnownAt(game)));
            }
        }
    }

    [Fact]
    public void Nobody_sees_a_friend_before_the_book_that_brings_him()
    {
        var book = Course.Games.Single(static game => game is { Kind: "book", World.Id: "farm" });
        // The game straight after the book. In the book itself Gus still counts as a stranger, and
        // from the next game on he doesn't, so the two calls mark both sides of the border.
        var next = Course.Games.SkipWhile(game => game != book).ElementAt(1);
        Assert.Equal(["kivo"], Course.Friends.MetAt(Course.Games[0]));
        Assert.Equal("gus", Course.Friends.FindStranger("pip left, gus right | Gus: Yum!", book));
        Assert.Null(Course.Friends.FindStranger("pip left, gus right | Gus: Yum!", next));
    }

    /// <summary>
    /// The first value is the reason for the case and is shown when it fails. The words must exist
    /// in the course, since FindWord's result is used without a check.
    /// </summary>
    [Theory]
    [InlineData("hen pear", "hen", "pear", false)]
    [InlineData("cat and hat", "cat", "hat", true)]
    [InlineData("one letter more", "train", "rain", true)]
    [InlineData("listed, as letters don't show it", "sun", "one", true)]
    [InlineData("both begin alike, and a quick child taps before the end", "tired", "tiger", true)]
    [InlineData("one ends with the other", "nut", "coconut", true)]
    [InlineData("only their letters are alike", "tiger", "tennis", false)]
    [InlineData("two letters", "cow", "pig", false)]
    public void Words_that_sound_nearly_the_same_are_told_apart(string why, string one, string other, bool alike) =>
        Assert.True(alike == Course.Alike.AreSounds(Course.FindWord(one)!, Course.FindWord(other)!), why);

    [Theory]
    [InlineData("a color and what has it", "red", "apple", true)]
    [InlineData("a color among others", "purple", "rainbow", true)]
    [InlineData("a color that isn't there", "blue", "one", false)]
    [InlineData("what else is seen in it", "tree", "island", true)]
    [InlineData("in the middle of the list", "boat", "ship", true)]
    [InlineData("in different lines", "bird", "flower", false)]
    public void Pictures_that_could_both_be_right_are_told_apart(string why, string one, string other, bool alike) =>
        Assert.True(alike == Course.Alike.ArePictures(Course.FindWord(one)!, Course.FindWord(other)!), why);

    /// <summary>
    /// The right answer to a sound counts too: "backpack" may begin with "r" because the sound's
    /// own word is "red", while "apple" may not begin with "b", whose word is "ball".
    /// </summary>
    [Theory]
    [InlineData("b", "van", true)] // A little bus.
    [InlineData("b", "rabbit", true)] // A bunny.
    [InlineData("d", "goat", true)] // It looks like a deer.
    [InlineData("c", "king", true)]
    [InlineData("r", "backpack", true)] // It's red, and so is a right answer.
    [InlineData("g", "shark", true)] // It's gray, and green is a right answer.
    [InlineData("b", "swim", true)] // Somebody swims: a boy?
    [InlineData("l", "volcano", true)] // Lava comes out of it.
    [InlineData("n", "leg", true)] // A knee begins as a nose does.
    [InlineData("d", "cow", false)]
    [InlineData("b", "apple", false)] // Nobody asks for red.
    public void What_could_begin_with_a_sound_is_known_by_all_that_it_is_called_and_that_is_seen_in_it(string letters, string picture, bool mayBegin)
    {
        // A Beginning needs its letters and the words that are right for it, so each sound used
        // above gets one word here. The last arm serves "d"; a new sound needs its own arm, or it
        // would be paired with "duck".
        var sound = new Beginning(letters, [Course.FindWord(letters switch { "b" => "ball", "c" => "cat", "g" => "green", "l" => "lion", "n" => "nose", "r" => "red", _ => "duck" })!]); // The course has them.
        Assert.Equal(mayBegin, Course.Alike.MayBegin(sound, Course.FindWord(picture)!));
    }

    /// <summary>
    /// The text has to fit the right picture and may also fit the wrong one. In the case of the
    /// dragon the frog is named but denied, so it must not be found.
    /// </summary>
    [Theory]
    [InlineData("It's very big. It's green and red.", "watermelon", "strawberry", true)]
    [InlineData("a red car", "car", "apple", false)]
    [InlineData("It's big and green. It isn't a frog.", "dragon", "frog", false)]
    [InlineData("The cat says meow.", "cat", "cow", false)]
    public void A_text_that_is_true_for_a_wrong_picture_is_found(string text, string right, string wrong, bool isTrue) =>
        Assert.Equal(isTrue, Course.Alike.FindTrue(text, Course.FindWord(right)!, [Course.FindWord(wrong)!]) is not null);

    /// <summary>
    /// Only the beginning of a message is compared. For the broken YAML that is just the line,
    /// because the rest is left open.
    /// </summary>
    [Theory]
    [InlineData("a: |\n  fish | Is it a hen?", "line 2, a: \"fish | Is it a hen?\" needs the parts picture | text | answer | reply")]
    [InlineData("a: |\n  hen | Is it a hen? | yes | Yes!\n  hen | Is it? | maybe | No!", "line 3, a, answer: \"maybe\" should be yes or no")]
    [InlineData("a: |\n  hne | Is it a hen? | yes | Yes!", "line 2, a, picture: there is no word \"hne\"; perhaps \"hen\"")]
    [InlineData("b: 1", "line 1: there is no \"b\" here, only a")]
    [InlineData("a: [", "line 2: ")]
    public void A_mistake_is_told_with_its_line(string yaml, string message)
    {
        // The keys are also the source of suggestions: "hne" is unknown, and "hen" is offered as
        // the nearest.
        var reader = new EntryReader("worlds/farm.yaml", new Dictionary<Type, IDictionary> { [typeof(Word)] = new Dictionary<string, Word> { ["hen"] = Hen, ["fish"] = Hen } });
        var mistake = Assert.Throws<SourceException>(() => reader.Read<Sample>(EntryReader.Parse("worlds/farm.yaml", yaml)));
        Assert.StartsWith($"content/worlds/farm.yaml, {message}", mistake.Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// Its only property decides which keys a text may have; that is why "b" is answered with "only
    /// a".
    /// </summary>
    private sealed record Sample(IReadOnlyList<Question> A);
}
