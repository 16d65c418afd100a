using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games;

/// <summary>
/// Makes the games of one kind for the pack. The builder finds every class of this kind by itself; it needs a constructor
/// without parameters.
/// </summary>
public interface IGameMaker
{
    /// <summary>As the service names it: "WORD_TAPPER". The worlds' files write it "word_tapper".</summary>
    string Kind { get; }

    /// <summary>The drawing of the package that stands for such games.</summary>
    string Icon { get; }

    /// <returns>
    /// Everything that the game needs, most simply from <see cref="Game.Write(Google.Protobuf.IMessage, Word?)"/>. Nothing while
    /// it can't be made yet: then the lesson goes on without it.
    /// </returns>
    /// <exception cref="SourceException">The game's entry holds a mistake, as <see cref="Game.Mistake"/> tells it.</exception>
    IEnumerable<Product> Make(Game game, Course course);

    /// <summary>The words that a child has to know there, as it finds, says or builds them. Other games needn't ask for them again.</summary>
    IEnumerable<Word> AskedIn(Game game, Course course) => [];
}
