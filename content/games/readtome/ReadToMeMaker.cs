using ContentPack.Building;
using ContentPack.Games.Books;
using ContentPack.Lessons;

namespace ContentPack.Games.ReadToMe;

/// <summary>A book as a film: the same pictures come alive while the same voice reads.</summary>
public sealed class ReadToMeMaker : IGameMaker
{
    public string Kind => "READ_TO_ME";

    public string Icon => "books";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var world = game.Read<World>();
        var book = world.Book ?? throw game.Mistake($"the world \"{world.Id}\" has no book");
        var file = $"books/{world.Id}.yaml";
        if (!File.Exists(course.Sources.PathOf(file)))
        {
            return [];
        }

        var film = new BookFilm(course, world);
        foreach (var (text, picture) in book.Pages.Zip(course.Read<BookEntry>(file).Pages))
        {
            var (place, props) = picture.First();
            film.AddPage(text, place, props);
        }

        return game.Write(
            new LpReadToMe.GetReadToMeContentResponse { Game = new() { Video = $"/{Activities.ActivityFile.Folder}/{film.Finish()}" } },
            book.Cover);
    }
}
