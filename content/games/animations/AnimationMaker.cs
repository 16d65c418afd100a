using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games.Animations;

/// <summary>New words come on stage, one after the other; the friends find them.</summary>
public sealed class AnimationMaker : IGameMaker
{
    public string Kind => "ANIMATION";

    public string Icon => "clapper-board";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var words = game.Read<IReadOnlyList<Word>>();
        var script = new AnimationScript(game, words, course.Read<Moments>("games/animations/moments.yaml"), [.. course.Friends.MetAt(game)]);
        return game.Write(new LpAnimation.GetAnimationContentResponse
        {
            Game = new() { Video = game.Films.PlaceOf(script.Write(), music: "path_music") },
        }, words[^1]);
    }
}
