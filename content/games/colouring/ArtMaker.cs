using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games.Colouring;

/// <summary>Free colouring: the lines of the drawing in colouring/ that has the word's name.</summary>
public sealed class ArtMaker : IGameMaker
{
    public string Kind => "ART";

    public string Icon => "artist-palette";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var word = game.Read<Word>();
        if (ColouringScene.Find(course, word.Id) is not { } scene)
        {
            return [];
        }

        course.Shown.CheckIsIn($"colouring/{word.Id}.svg", word.Text, word);
        var picture = $"art_{game.Number}_{word.Id}";
        game.Sheet.Add(picture, $"{word.Id}.png", ColouringScene.RecipeOf(scene.Whole), () => LineArt.DrawLines(scene.Whole));
        return game.Write(
            new LpArt.GetArtContentResponse
            {
                Environment = new() { Background = picture, ActivityStartAudio = game.Voices.AddressOf("Choose a color and paint!") },
                Game = new(),
            },
            word);
    }
}
