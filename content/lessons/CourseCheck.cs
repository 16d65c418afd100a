using System.Text.RegularExpressions;
using App.LearningPath.Scripts.Utilities;
using ContentPack.Building;
using ContentPack.Reading;
using ContentPack.Rules;
using ContentPack.Speech;
using ContentPack.Stage;

namespace ContentPack.Lessons;

/// <summary>Whether the texts of the worlds fit together. What doesn't would teach a child something wrong, or never be seen.</summary>
internal static class CourseCheck
{
    /// <exception cref="SourceException">Something doesn't fit.</exception>
    public static void Check(Course course)
    {
        if (FindTwins(course.AllWords, static word => word.Picture) is var (first, second))
        {
            throw second.Mistake($"\"{second.Text}\" has the drawing of \"{first.Text}\" ({first.Place}), " +
                "so a child would see the same picture twice, once right and once wrong; give it another one");
        }

        if (FindTwins(course.Worlds.SelectMany(static world => world.Lessons), static lesson => lesson.Id) is var (known, twice))
        {
            throw Mistake(twice, $"{known.Place.File} has a lesson of this id, under which children's progress is stored; give it another one");
        }

        foreach (var word in course.AllWords)
        {
            CheckDrawing(word, course);
            if (!Word.Categories.Contains(word.Category))
            {
                var hint = Spelling.Hint(word.Category, Word.Categories);
                throw word.Mistake($"nobody knows what to do with the category \"{word.Category}\"{hint}. There are {string.Join(", ", Word.Categories)}");
            }
        }

        if (FindTwins(course.AllWords, course.Alike.DrawingOf) is var (shown, copied))
        {
            throw copied.Mistake($"content/pictures has the same drawing for \"{copied.Text}\" and \"{shown.Text}\" ({shown.Place}); " +
                "one of them was saved over the other");
        }

        foreach (var word in course.AllWords)
        {
            CheckSentence(word, course);
        }

        foreach (var world in course.Worlds)
        {
            CheckPlace(world, course);
            CheckChests(world);
            CheckTalks(world);
            CheckSounds(world, course);
        }

        if (FindTwins(course.Worlds.SelectMany(static world => world.SoundOut ?? []), static sounded => sounded.Word) is var (read, unread))
        {
            throw unread.Mistake($"\"{unread.Word}\" is sounded out by {read.Place} already; take this line out");
        }
    }

    /// <exception cref="SourceException">The same is asked twice, and so something else never is.</exception>
    public static void CheckAsksOnce<T>(IEnumerable<T> rounds, Func<T, string> ask) where T : Placed
    {
        if (FindTwins(rounds, round => string.Join(' ', Vocabulary.WordsOf(ask(round)))) is var (first, second))
        {
            var file = first.Place.File == second.Place.File ? "" : $" of {first.Place.File}";
            throw second.Mistake($"\"{ask(second)}\" is asked in line {first.Place.Line}{file} already; ask for something else");
        }
    }

    /// <summary>Whether a child has learnt what a game asks for.</summary>
    public static void CheckOrder(Game game, IReadOnlyCollection<Word> asked, Course course)
    {
        foreach (var world in course.Worlds.Skip(game.World.Number))
        {
            if (world.Words.Intersect(asked).FirstOrDefault() is { } early)
            {
                course.Doubts.Add(game.Mistake($"does a child know \"{early.Text}\" here? It is new in content/worlds/{world.Id}.yaml, which comes later"));
            }
        }
    }

    /// <summary>Two that share a name, a picture or whatever is looked at.</summary>
    private static (T First, T Second)? FindTwins<T>(IEnumerable<T> all, Func<T, string> look)
    {
        var seen = new Dictionary<string, T>();
        foreach (var one in all)
        {
            if (!seen.TryAdd(look(one), one))
            {
                return (seen[look(one)], one);
            }
        }

        return null;
    }

    /// <summary>Two lines whose drawings were exchanged teach two wrong words.</summary>
    private static void CheckDrawing(Word word, Course course)
    {
        if (course.Shown.FindOther(word.Picture, word) is { } shown)
        {
            throw word.Mistake($"\"{word.Text}\" has the drawing \"{word.Picture}\", which seems to show \"{shown.Text}\"; " +
                $"give it another one or, if that is right, write \"{shown.Text}\" behind its sentence, as what is seen in it, too");
        }

        var colours = PictureColours.In(course.Alike.DrawingOf(word));
        if (colours.Count == 0)
        {
            throw word.Mistake($"nothing is to be seen in its drawing \"{word.Picture}\"");
        }

        if (PictureColours.Names.Contains(word.Text) && !colours.Contains(word.Text))
        {
            throw word.Mistake($"its drawing \"{word.Picture}\" isn't {word.Text}, but {string.Join(" and ", colours)}");
        }
    }

    private static void CheckSentence(Word word, Course course)
    {
        var others = word.IsNamedIn(word.Sentence) ? [] : course.AllWords.Where(other => other.Category == word.Category && other.IsNamedIn(word.Sentence));
        if (others.MaxBy(other => other.IsItselfNamedIn(word.Sentence)) is { } named)
        {
            throw word.Mistake($"the sentence of \"{word.Text}\" speaks of \"{named.Text}\": \"{word.Sentence}\"; let it say \"{word.Text}\", too");
        }

        if (!word.Sentence.EndsWith('?') && course.Told.FindOtherColour(word.Sentence, word) is { } colour)
        {
            throw word.Mistake($"the sentence of \"{word.Text}\" speaks of {Told.Describe(colour, word)}");
        }

        var asked = course.Worlds.SelectMany(static world => world.Questions).Where(question => !question.Answer && question.Picture == word);
        if (asked.FirstOrDefault(question => course.Told.BorrowsCall(word, question.Text)) is { } denied)
        {
            throw word.Mistake($"\"{word.Sentence}\" doesn't fit the question \"{denied.Text}\" ({denied.Place}), which has the answer no; change one of them");
        }
    }

    private static void CheckPlace(World world, Course course)
    {
        if (!UnitMap.Knows(world.Environment))
        {
            var hint = Spelling.Hint(world.Environment, course.Worlds.Select(static other => other.Environment).Where(UnitMap.Knows));
            throw Mistake(world, "environment", $"the game has painted no \"{world.Environment}\"; take one that another world has{hint}");
        }
    }

    private static void CheckChests(World world)
    {
        var known = new HashSet<string>();
        foreach (var lesson in world.Lessons)
        {
            if (lesson.Chest is { Tickets: < LessonsCanBePlayed.FewestTickets or > LessonsCanBePlayed.MostTickets })
            {
                throw Mistake(lesson, $"its chest holds {LessonsCanBePlayed.FewestTickets} to {LessonsCanBePlayed.MostTickets} tickets");
            }

            var words = lesson.Chest?.Words ?? [];
            if (words.Except(world.Words).FirstOrDefault() is { } strange)
            {
                throw Mistake(lesson, $"\"{strange.Text}\" comes out of its chest, but isn't among the new words of this world; take one that is");
            }

            if (words.Count > 0 && !known.Add(string.Join(' ', words.Select(static word => word.Id).Order(StringComparer.Ordinal))))
            {
                throw Mistake(lesson, "its chest holds the same words as an earlier one of this world; let others come out of it");
            }
        }
    }

    private static void CheckTalks(World world)
    {
        if (world.Conversations.SelectMany(static talk => talk.Lines).FirstOrDefault(static line => !StageActor.IsFriendsName(line.Speaker)) is { } stranger)
        {
            throw stranger.Mistake($"nobody is called {stranger.Who}; {StageActor.AllFriends} can speak");
        }

        if (world.Conversations.FirstOrDefault(static talk => talk.Seen.Count != talk.Lines.Count) is { } unseen)
        {
            throw unseen.Mistake("\"seen\" has a line for each line that is spoken");
        }
    }

    private static void CheckSounds(World world, Course course)
    {
        foreach (var (letters, id) in world.Sounds ?? new Dictionary<string, string>())
        {
            if (course.FindWord(id) is not { } word)
            {
                var hint = Spelling.Hint(id, course.AllWords.Select(static word => word.Id));
                throw Mistake(world, "sounds", $"\"{letters}\" needs a word that begins so; there is no word \"{id}\"{hint}");
            }

            // The e of "a_e" is silent, and another letter stands before it.
            if (!Regex.IsMatch(word.Text, letters.Replace('_', '.'), RegexOptions.IgnoreCase))
            {
                throw Mistake(world, "sounds", $"\"{letters}\" isn't heard in \"{word.Text}\"; take a word that has it");
            }

            if (!course.Speech.IsHeardIn(letters, word.Text))
            {
                throw Mistake(world, "sounds", $"in \"{word.Text}\", \"{letters}\" doesn't sound as children learn it; take another word");
            }
        }

        foreach (var sounded in world.SoundOut ?? [])
        {
            if (sounded.Letters.Replace(" ", "", StringComparison.Ordinal) != sounded.Word)
            {
                throw sounded.Mistake($"\"{sounded.Letters}\" doesn't spell \"{sounded.Word}\"");
            }

            if (sounded.Letters.Split(' ').FirstOrDefault(letters => course.Speech.Letters.Find($"/{letters}/") is null) is { } silent)
            {
                throw sounded.Mistake($"nobody knows how \"{silent}\" sounds; only what content/voices/letters.txt has can be heard");
            }
        }
    }

    private static SourceException Mistake(Lesson lesson, string rule) => new($"{lesson.Place}", $"lesson \"{lesson.Id}\"", rule);

    private static SourceException Mistake(World world, string entry, string rule) => new($"content/worlds/{world.Id}.yaml", entry, rule);
}
