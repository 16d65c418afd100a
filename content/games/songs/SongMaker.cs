using System.Text.RegularExpressions;
using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Reading;
using ContentPack.Stage;

namespace ContentPack.Games.Songs;

/// <summary>Brings the songs of songs/ into the game. Lines and words are where the recording says.</summary>
public sealed partial class SongMaker : IGameMaker
{
    public string Kind => "SONG";

    public string Icon => "musical-note";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var world = game.Read<World>();
        var song = world.Song ?? throw game.Mistake("this world has no song");
        var file = $"songs/{FileNameOf(song.Title)}.ogg";
        if (!File.Exists(course.Sources.PathOf(file)))
        {
            throw game.Mistake($"nobody has sung \"{song.Title}\" yet; content/tools/songs/sing.py does, and writes content/{file}");
        }

        // Some songs are sung again in a later world.
        var cover = new SongCover(course.Sources, world, song);
        var picture = course.Films.Share($"songs/{FileNameOf(song.Title)}.webp", path => new Product(path, cover.Recipe, cover.Draw).MadeBy(typeof(SongCover)));
        var recording = File.ReadAllBytes(course.Sources.PathOf(file));
        var sung = SungLine.ReadAll(recording);
        CheckIsSung(Path.ChangeExtension(file, ".txt"), course.Sources, sung);
        if (!sung.Any(line => song.Cover.IsNamedIn(line.Text)))
        {
            throw new SourceException($"content/worlds/{world.Id}.yaml", "song, cover", $"the song never speaks of \"{song.Cover.Text}\"");
        }

        return game.Write(
            new LpSong.GetSongContentResponse
            {
                Videos = new() { Practice = StageOf(song.Title, world, course, recording, OggLength.SecondsOf(course.Sources.PathOf(file))) },
                Game = new()
                {
                    Name = song.Title,
                    AudioPath = $"/{ActivityFile.Folder}/{course.Films.ShareSound(file)}",
                    Icon = $"/{ActivityFile.Folder}/{picture}",
                    Lyrics = { SongLines.Of(sung) },
                },
            },
            song.Cover);
    }

    /// <summary>The place of the film in front of which children sing along; none for a song that nobody has staged yet.</summary>
    private static string StageOf(string title, World world, Course course, byte[] recording, double seconds)
    {
        var id = FileNameOf(title);
        return course.Read<IReadOnlyDictionary<string, string>>(SongStaging.File).TryGetValue(id, out var script)
            ? $"/{ActivityFile.Folder}/{course.Films.Add(id, new SongStaging(course.Films, id, script).Write(recording, seconds, world.Environment))}"
            : "";
    }

    /// <summary>What a song says stands in its text and in its recording: whoever changes one has to have it sung again.</summary>
    private static void CheckIsSung(string file, Sources sources, IReadOnlyList<SungLine> sung)
    {
        var known = sung.Select(static line => LettersOf(line.Text)).ToHashSet();
        foreach (var (number, line) in File.ReadLines(sources.PathOf(file)).Index())
        {
            if (Words().Match(line) is { Success: true } words && !known.Contains(LettersOf(Singer().Replace(words.Groups[1].Value, ""))))
            {
                throw new Place(file, "", number + 1).Mistake($"nobody sings \"{words.Groups[1].Value.Trim()}\" yet; content/tools/songs/sing.py does");
            }
        }
    }

    private static string LettersOf(string text) => new([.. text.ToLowerInvariant().Where(char.IsLetter)]);

    /// <summary>Of all verses, or of the one with that number.</summary>
    [GeneratedRegex("^ (?:words|[0-9]+) +(.+)$")]
    private static partial Regex Words();

    [GeneratedRegex("[A-Z][a-z]+: ")]
    private static partial Regex Singer();

    /// <summary>"A Llama in My House" is sung in a-llama-in-my-house.ogg.</summary>
    private static string FileNameOf(string title) =>
        string.Join('-', new string([.. title.ToLowerInvariant().Where(static sign => char.IsLetterOrDigit(sign) || sign == ' ')]).Split(' '));
}
