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
        var pictures = File.Exists(course.Sources.PathOf(file)) ? course.Read<BookEntry>(file).Pages : null;
        var film = new BookFilm(course, world);
        for (var i = 0; i < book.Pages.Count; i++)
        {
            if (pictures?.ElementAtOrDefault(i)?.FirstOrDefault() is { Value: { } props, Key: var place })
            {
                film.AddPage(book.Pages[i].Text, place, props);
            }
            else
            {
                film.AddPage(book.Pages[i].Text, null, PageStaging.Of(book.Pages[i], course));
            }
        }

        return game.Write(
            new LpReadToMe.GetReadToMeContentResponse { Game = new() { Video = $"/{Activities.ActivityFile.Folder}/{film.Finish()}" } },
            book.Cover);
    }
}
