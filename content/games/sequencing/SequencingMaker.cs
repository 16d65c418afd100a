using System.Globalization;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Pets;
using ContentPack.Speech;

namespace ContentPack.Games.Sequencing;

/// <summary>A pet is hungry, and its food comes when sounds, numbers or words stand in the right order.</summary>
public sealed class SequencingMaker : IGameMaker
{
    private static readonly string[] Numbers = ["zero", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten"];

    public string Kind => "SEQUENCING_BITES";

    public string Icon => "cookie";

    public IEnumerable<Word> AskedIn(Game game, Course course)
    {
        var entry = game.Read<Entry>();
        return (entry.Tiles ?? entry.Sounds)?.Select(static line => line.Picture) ?? entry.Sentences?.Select(static line => line.Picture) ?? [];
    }

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var entry = game.Read<Entry>();
        var lines = (entry.Tiles ?? entry.Sounds)?.Select(line => Line.OfTiles(line.Picture, line.Answer, line.Wrong)).ToArray()
                    ?? entry.Sentences?.Select(static line => Line.OfWords(line.Picture, line.Text)).ToArray()
                    ?? throw game.Mistake("it needs \"tiles\", \"sounds\" or \"sentences\"");
        if (Array.Find(lines, static line => !line.IsInOrder) is { } crossed)
        {
            var fault = crossed.IsCount ? "counts neither up nor down" : $"doesn't spell \"{crossed.Picture.Text}\"";
            throw game.Mistake($"\"{string.Join(' ', crossed.Answer)}\" {fault}");
        }

        if (lines.Select(line => FindTwins(line, course.Speech.Letters)).FirstOrDefault(static twins => twins is not null) is { } twins)
        {
            throw game.Mistake($"{twins} sound the same, and only one of them would be right. Offer another tile, or put one in brackets");
        }

        var type = TypeOf(game, entry);
        var placed = lines.SelectMany(static line => line.Given.Select(place => line.Answer[place]));
        var restsOfWords = placed.Where(static text => text.Length > 1 && !char.IsDigit(text[0])).ToHashSet();
        var pets = PetPark.Read(course).Kinds;
        var pet = pets[game.Number % pets.Count];
        var goal = lines.Any(static line => line.Loose.Count() == 1) ? "places" : "order";
        var content = new LpSequencingBites.Game
        {
            Type = type,
            Pet = new LpSequencingBites.Pet { Label = pet.Label, ColorOptions = { pet.Colors.Select(static coat => coat.Name) } },
            Instructions = new LpSequencingBites.GameInstructions { Audio = game.Voices.AddressOf($"Put the {TilesOf(type, lines)} in the right {goal}.") },

            // Not the first line where another one is as short: it would come twice running. A game without lines is no list.
            Tutorial = MakeTutorial(lines.Reverse().MinBy(static line => line.Loose.Count())!),
        };
        foreach (var line in lines)
        {
            content.Rounds.Add(new LpSequencingBites.Round
            {
                Target = TargetOf(line),
                CorrectAnswer = { line.Answer },
                Tiles = { Mix(line, line.Wrong, line.Given) },
                Feedback = MakeFeedback(line),
            });
        }

        return game.Write(new LpSequencingBites.GetSequencingBitesContentResponse { Game = content });

        LpActivityV2.Word TargetOf(Line line)
        {
            var word = line.Sentence is null ? line.Picture.ToContent() : game.Show(line.Picture, line.Sentence);
            word.Audio = line.IsCount ? game.Voices.AddressOf($"Let's count: {CountOf(line)}!")
                : line.Sentence is { } sentence ? game.Voices.AddressOf(sentence)
                : word.Audio;
            return word;
        }

        // What is heard when everything is in its place.
        string SolutionOf(Line line) => line.IsCount && CountOf(line) is var count
            ? game.Voices.AddressOf($"{char.ToUpperInvariant(count[0])}{count[1..]}!")
            : TargetOf(line).Audio;

        // First fewer tiles, one of which lies right already. Then the machine shows how it goes.
        LpSequencingBites.Feedback MakeFeedback(Line line)
        {
            var loose = line.Loose.ToArray();
            return new()
            {
                Correct = new() { Audio = SolutionOf(line) },
                Incorrect =
                {
                    new LpSequencingBites.FeedbackRound
                    {
                        Audio = game.Voices.AddressOf("Good try! Listen once more."),
                        ReplayRound = true,
                        Tiles = { Mix(line, [], loose.Length > 2 ? [.. line.Given, loose[0]] : line.Given) },
                    },
                    new LpSequencingBites.FeedbackRound { Audio = SolutionOf(line) },
                },
            };
        }

        IEnumerable<LpSequencingBites.Tile> Mix(Line line, IReadOnlyList<string> wrong, IReadOnlyCollection<int> given)
        {
            var tiles = line.Answer.Select((text, place) => MakeTile(line, text, given.Contains(place) ? place : -1))
                .Concat(wrong.Select(text => MakeTile(line, text, -1)))
                .Select((tile, number) => (Tile: tile, Number: number))
                .OrderBy(tile => Dice.Throw(game.Number, $"{line.Picture.Id} {tile.Number} {tile.Tile.Text}"))
                .ToList();
            var loose = tiles.Where(static tile => tile.Tile.StartPosition < 0).ToList();
            if (loose.Count > 1 && loose.Select(static tile => tile.Number).SequenceEqual(loose.Select(static tile => tile.Number).Order()))
            {
                // Nothing is left to be put in order.
                tiles.Reverse();
            }

            return tiles.Select(static tile => tile.Tile);
        }

        LpSequencingBites.Tile MakeTile(Line line, string text, int place)
        {
            var isWord = type == LpSequencingBites.SequencingBitesType.Word;
            var isVowel = !isWord && !restsOfWords.Contains(text) && text is ['a' or 'e' or 'i' or 'o' or 'u', ..];
            return new()
            {
                Text = text,
                Audio = isWord ? "" : SoundOf(text, line.Picture.Text),
                Color = isVowel ? "#D2423C" : "#4A2A12",
                StartPosition = place,
            };
        }

        string SoundOf(string text, string word) =>
            int.TryParse(text, out var number) ? game.Voices.AddressOf(Numbers[number])
            : type != LpSequencingBites.SequencingBitesType.Sound && restsOfWords.Contains(text) ? ""
            : game.Voices.SoundOf(text, word);

        LpSequencingBites.TutorialRound MakeTutorial(Line line)
        {
            // Two tiles are enough to learn it.
            var loose = line.Loose.Take(2).ToArray();
            var given = Enumerable.Range(0, line.Answer.Count).Except(loose).ToArray();
            var tiles = Mix(line, [], given).ToList();
            var tutorial = new LpSequencingBites.TutorialRound
            {
                Target = TargetOf(line),
                CorrectAnswer = { line.Answer },
                Tiles = { tiles },
                Feedback = MakeFeedback(line),
            };
            var voices = new[] { $"Drag the {TilesOf(type, lines)} into the machine.", "One more!" };
            foreach (var (place, step) in loose.Select(static (place, step) => (place, step)))
            {
                // Equal tiles are told apart by their places.
                var tile = Enumerable.Range(0, tiles.Count).First(
                    i => tiles[i].StartPosition < 0 && tiles[i].Text == line.Answer[place] && !tutorial.Steps.Any(known => known.Events[0].Indexes[0] == i));
                tutorial.Steps.Add(new LpSequencingBites.TutorialStep
                {
                    Audio = game.Voices.AddressOf(voices[step]),
                    Events = { EventOf("tile_drag", tile), EventOf("target_slot", place) },
                });
            }

            tutorial.Steps.Add(new LpSequencingBites.TutorialStep
            {
                Audio = game.Voices.AddressOf(FoodMachine.PullTheLever),
                Events = { EventOf($"highlight_{FoodMachine.Lever}") },
            });
            return tutorial;
        }
    }

    /// <summary>"one, two, three"</summary>
    private static string CountOf(Line line) =>
        string.Join(", ", line.Answer.Select(static number => Numbers[int.Parse(number, CultureInfo.InvariantCulture)]));

    private static LpSequencingBites.TutorialStepEvent EventOf(string action, params int[] indexes) => new() { ActionKey = action, Indexes = { indexes } };

    /// <summary>
    /// An e at the end of "cake" is silent and changes the a before it: from the worlds that teach this, tiles are letters
    /// to spell with and no sounds.
    /// </summary>
    private static LpSequencingBites.SequencingBitesType TypeOf(Game game, Entry entry) =>
        entry.Sentences is not null ? LpSequencingBites.SequencingBitesType.Word
        : entry.Sounds is not null ? LpSequencingBites.SequencingBitesType.Sound
        : game.World.Sounds?.Keys.Any(static sound => sound.Contains('_', StringComparison.Ordinal)) == true ? LpSequencingBites.SequencingBitesType.Letter
        : LpSequencingBites.SequencingBitesType.Mixed;

    /// <summary>A child that hears "cat" can't know whether it begins with c or k.</summary>
    private static string? FindTwins(Line line, LetterSounds letters) => line.Loose.Select(place => line.Answer[place]).Concat(line.Wrong)
        .DistinctBy(LpSequencingBites.Tile.AsRead)
        .GroupBy(text => letters.Find(letters.TextOf(text, line.Picture.Text))?.Signs ?? text)
        .Where(alike => alike.Count() > 1 && alike.Any(line.Answer.Contains))
        .Select(alike => $"\"{string.Join("\" and \"", alike)}\" in \"{line.Picture.Text}\"")
        .FirstOrDefault();

    private static string TilesOf(LpSequencingBites.SequencingBitesType type, IEnumerable<Line> lines) => type switch
    {
        LpSequencingBites.SequencingBitesType.Word => "words",
        LpSequencingBites.SequencingBitesType.Sound => "sounds",
        _ => lines.All(static line => line.IsCount) ? "numbers" : "letters",
    };

    /// <param name="Sounds">As tiles, but nothing is written on them.</param>
    private sealed record Entry(IReadOnlyList<TileLine>? Tiles = null, IReadOnlyList<SentenceLine>? Sentences = null, IReadOnlyList<TileLine>? Sounds = null);

    /// <param name="Answer">What is in brackets lies there already.</param>
    private sealed record TileLine(Word Picture, string Answer, string Wrong = "");

    private sealed record SentenceLine(Word Picture, string Text);
}
