using System.Text;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Stage;

namespace ContentPack.Games.Tracing;

/// <summary>Letters and words to be written with a finger: first with help, then alone.</summary>
public sealed class TracingMaker : IGameMaker
{
    private const string Hand = "games/tracing/hand.yaml";

    private static readonly string[] Numbers = ["zero", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine"];

    private static readonly string[] Colours = ["#FFFFFF", "#FFF3CF", "#E6F6FF", "#FFE6EE", "#EAF9E0"];

    public string Kind => "TRACING";

    public string Icon => "pencil";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var texts = game.Read<string>().Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = texts.Where(IsNumbers).ToArray();
        var letters = texts.Where(static text => text.Length == 1).ToArray();
        var words = texts.Where(static text => text.Length > 1).Except(numbers).ToArray();
        CheckLetters(game, course, words);
        var hand = course.Read<IReadOnlyDictionary<string, string>>(Hand);
        var content = new LpTracing.GetTracingContentResponse { Game = new() };

        // Nobody traces a letter for stars that has not been shown before.
        var tasks = letters.Concat(numbers).Select(static text => (Text: text, HasHelp: true))
            .Concat((words is [] ? letters : words).Select(static text => (Text: text, HasHelp: false)));
        foreach (var (text, hasHelp) in tasks)
        {
            content.Game.Rounds.Add(new LpTracing.Round
            {
                RoundNumber = content.Game.Rounds.Count + 1,
                TargetWord = text,
                ShowGuides = hasHelp,
                IsScoringRound = !hasHelp,
                OutlineColor = Colours[content.Game.Rounds.Count % Colours.Length],
                BgMusic = hasHelp ? LpTracing.RoundEnvironment.Normal : LpTracing.RoundEnvironment.Intense,
                BgImage = hasHelp ? LpTracing.RoundEnvironment.Normal : LpTracing.RoundEnvironment.Intense,
                Voiceovers = new() { InstructionVo = game.Voices.AddressOf(InstructionFor(text, hasHelp)), SuccessVo = NameOf(game, course, text) },
            });
        }

        foreach (var character in texts.SelectMany(static text => text).Select(static character => $"{character}").Distinct())
        {
            AddGlyph(game, hand.GetValueOrDefault(character) ?? throw game.Mistake($"content/{Hand} doesn't know how \"{character}\" is written"), character);
            content.Game.Characters.Add(character);
        }

        foreach (var round in content.Game.Rounds.Where(static round => round.TargetWord.Length > 1).DistinctBy(static round => round.TargetWord))
        {
            round.Characters.Add(round.TargetWord.Select(static _ => ""));
            foreach (var (place, group, line) in SoundsOf(game, course, round.TargetWord))
            {
                round.Characters[place] = group;
                game.Voices.Add(LpTracing.GetTracingContentResponse.SoundOf(round.TargetWord, place), line);
            }
        }

        foreach (var (number, text) in texts.Distinct().Index())
        {
            if (DrawingFor(game, course, text) is { } drawing)
            {
                game.Sheet.AddText($"mrt_picture_{text}", $"pictures/{number}.svg", drawing);
            }
        }

        return game.Write(content);
    }

    private static void CheckLetters(Game game, Course course, IEnumerable<string> words)
    {
        var games = course.Games.TakeWhile(other => other != game).Append(game).Where(other => other.Kind == game.Kind);
        var shown = games.SelectMany(static other => other.Read<string>().Split(' ')).ToHashSet();
        foreach (var word in words)
        {
            if (word.Select(static letter => $"{letter}").FirstOrDefault(letter => !shown.Contains(letter)) is { } strange)
            {
                throw game.Mistake(
                    $"nobody has shown how to write the \"{strange}\" of \"{word}\" yet; write \"{strange}\" before the words, here or in an earlier game");
            }
        }
    }

    private static bool IsNumbers(string text) => text.All(char.IsDigit);

    private static string InstructionFor(string text, bool hasHelp) => IsNumbers(text)
        ? "Trace the numbers."
        : text.Length > 1
        ? "Trace the word."
        : hasHelp ? "Trace the letter." : "Now write it without help.";

    /// <summary>A letter is called by its sound, a word by its name, and numbers are counted.</summary>
    private static string NameOf(Game game, Course course, string text) => IsNumbers(text)
        ? game.Voices.AddressOf(Count(text))
        : text.Length == 1
        ? game.Voices.AddressOf($"/{text.ToLowerInvariant()}/")
        : course.FindWord(text)?.ToContent().Audio ?? game.Voices.AddressOf(text);

    /// <summary>"One, two, three!"</summary>
    private static string Count(string numbers)
    {
        var count = string.Join(", ", numbers.Select(static number => Numbers[number - '0']));
        return $"{char.ToUpperInvariant(count[0])}{count[1..]}!";
    }

    private static void AddGlyph(Game game, string strokes, string character)
    {
        // Files of one name in small and capital letters would be one file on some computers.
        var name = char.IsUpper(character[0]) ? $"{character.ToLowerInvariant()}-capital" : character;
        var glyph = new Glyph(character, strokes);
        var outline = $"mrt_glyphs_{character}_outline";
        game.Sheet.Add(outline, $"glyphs/{name}.svg", strokes, () => Encoding.UTF8.GetBytes(glyph.Outline));
        game.Sheet.Add($"mrt_glyphs_{character}_data", $"glyphs/{name}.json", strokes, () => Encoding.UTF8.GetBytes(glyph.WriteData(outline)));
    }

    /// <summary>What is heard when a letter of a word is written: its sound, or that of the group which it ends, "sh" in "fish".</summary>
    private static IEnumerable<(int Place, string Letters, string Line)> SoundsOf(Game game, Course course, string text)
    {
        if (IsNumbers(text))
        {
            return text.Select(static (number, place) => (place, $"{number}", Count($"{number}")));
        }

        var word = text.ToLowerInvariant();
        var groups = course.Worlds.SelectMany(static world => world.SoundOut ?? []).FirstOrDefault(known => known.Word == word)?.Letters.Split(' ')
            ?? throw game.Mistake($"\"{text}\" needs a line in the world's soundOut, which tells what sounds together: fish | f i sh");
        return groups.Select((letters, number) => (EndOf(number), letters, Line: course.Speech.Letters.TextOf(letters, word)))
            .Where(sound => course.Speech.Letters.Find(sound.Line)?.Signs != ""); // The e of "nose" is silent.

        int EndOf(int number) => groups.Take(number + 1).Sum(static group => group.Length) - 1;
    }

    /// <summary>Of the word or the friend, or of a word in which the letter sounds so.</summary>
    private static string? DrawingFor(Game game, Course course, string text)
    {
        var (emoji, file, name) = (course.Sources.Emoji, $"content/worlds/{game.World.Id}.yaml", text.ToLowerInvariant());
        if (text.Length == 1)
        {
            return WordWith(game, course, name) is { } word
                ? LetterPicture.Draw(course.Sources, emoji.ShapesOf(word.Picture, file, $"'{word.Picture}'"), word.Text, text[0])
                : null;
        }

        var picture = course.FindWord(name)?.Picture ?? (StageActor.IsFriendsName(name) ? name : null);
        return picture is null ? null : emoji.DrawingOf(picture, file, $"'{picture}'");
    }

    /// <summary>From the last world that teaches the letter. A q is taught with its u.</summary>
    private static Word? WordWith(Game game, Course course, string letter) => course.Worlds.Where(world => world.Number <= game.World.Number).Reverse()
        .Select(world => world.Sounds?.GetValueOrDefault(letter) ?? (letter == "q" ? world.Sounds?.GetValueOrDefault("qu") : null))
        .Select(id => id is null ? null : course.FindWord(id)).FirstOrDefault(static word => word is not null);
}
