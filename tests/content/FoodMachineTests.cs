using ContentPack.Games.Sequencing;

namespace ContentPack.Tests;

public sealed class FoodMachineTests
{
    [Theory]
    [InlineData("Put (on) your hat.")] // Put your hat on.
    [InlineData("(The) frog can swim.")] // Can the frog swim?
    [InlineData("(Can) you climb a tree?")] // You can climb a tree.
    [InlineData("There's (a) cat in the box.")] // There's the cat in a box.
    [InlineData("It's (red) and white.")]
    [InlineData("Where is the fox?")]
    [InlineData("The duck likes the rain.")] // The rain doesn't like ducks.
    public void A_sentence_that_could_be_put_together_in_two_right_ways_has_a_word_in_its_place(string sentence)
    {
        var words = sentence.Split(' ');
        Assert.Equal(Enumerable.Range(0, words.Length).Where(place => words[place][0] == '('), OtherOrders.FindGiven([.. words.Select(static word => word.Trim('(', ')'))]));
    }
}
