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
        if (course.AllWords.GroupBy(static word => word.Picture).FirstOrDefault(static same => same.Skip(1).Any())?.ToArray() is [var first, .., var second])
        {
            throw second.Mistake($"\"{second.Text}\" has the drawing of \"{first.Text}\" ({first.Place}), so a child would see the same picture twice, once right and once wrong; give it another one");
        }

        if (course.Worlds.SelectMany(static world => world.Lessons).GroupBy(static lesson => lesson.Id).FirstOrDefault(static same => same.Skip(1).Any())?.ToArray() is [var known, .., var twice])
        {
            throw Mistake(twice, $"{known.Place.File} has a lesson of this id, under which children's progress is stored; give it another one");
        }

        foreach (var word in course.AllWords)
        {
            CheckDrawing(word, course);
            if (!Word.Categories.Contains(word.Category))
            {
                throw word.Mistake($"nobody knows what to do with the category \"{word.Category}\"{Spelling.Hint(word.Category, Word.Categories)}. There are {string.Join(", ", Word.Categories)}");
            }
        }

        if (course.AllWords.GroupBy(course.Alike.DrawingOf).FirstOrDefault(static same => same.Skip(1).Any())?.ToArray() is [var shown, .., var copied])
        {
            throw copied.Mistake($"content/pictures has the same drawing for \"{copied.Text}\" and \"{shown.Text}\" ({shown.Place}); one of them was saved over the other");
        }

        foreach (var word in course.AllWords.Where(static word => !word.IsNamedIn(word.Sentence)))
        {
            if (course.AllWords.FirstOrDefault(other => other.Category == word.Category && other.IsNamedIn(word.Sentence)) is { } named)
            {
                throw word.Mistake($"the sentence of \"{word.Text}\" speaks of \"{named.Text}\": \"{word.Sentence}\"");
            }
        }

        if (course.AllWords.Select(word => (Word: word, Other: course.Shown.FindOtherColour(word))).FirstOrDefault(static found => found.Other is not null) is { Other: { } colour, Word: var painted })
        {
            throw painted.Mistake($"the sentence of \"{painted.Text}\" speaks of {Shown.Describe(colour)}: \"{painted.Sentence}\"");
        }

        foreach (var world in course.Worlds)
        {
            CheckPlace(world, course);
            CheckChests(world);
            CheckTalks(world);
            CheckSounds(world, course);
        }

        if (course.Worlds.SelectMany(static world => world.SoundOut ?? []).GroupBy(static sounded => sounded.Word).FirstOrDefault(static same => same.Skip(1).Any())?.ToArray() is [var read, .., var unread])
        {
            throw unread.Mistake($"\"{unread.Word}\" is sounded out by {read.Place} already; take this line out");
        }
    }

    /// <exception cref="SourceException">The same is asked twice, and so something else never is.</exception>
    public static void CheckAsksOnce<T>(IEnumerable<T> rounds, Func<T, string> ask) where T : Placed
    {
        if (rounds.GroupBy(round => string.Join(' ', Vocabulary.WordsOf(ask(round)))).FirstOrDefault(static same => same.Skip(1).Any())?.ToArray() is [var first, .., var second])
        {
            throw second.Mistake($"\"{ask(second)}\" is asked in line {first.Place.Line}{(first.Place.File == second.Place.File ? "" : $" of {first.Place.File}")} already; ask for something else");
        }
    }

    /// <summary>Two lines whose drawings were exchanged teach two wrong words.</summary>
    private static void CheckDrawing(Word word, Course course)
    {
        if (course.Shown.FindOther(word.Picture, word) is { } shown)
        {
            throw word.Mistake($"\"{word.Text}\" has the drawing \"{word.Picture}\", which seems to show \"{shown.Text}\"; give it another one or, if that is right, write \"{shown.Text}\" behind its sentence, as what is seen in it, too");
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

    private static void CheckPlace(World world, Course course)
    {
        if (!UnitMap.Knows(world.Environment))
        {
            throw Mistake(world, "environment", $"the game has painted no \"{world.Environment}\"; take one that another world has{Spelling.Hint(world.Environment, course.Worlds.Select(static other => other.Environment).Where(UnitMap.Knows))}");
        }
    }

    private static void CheckChests(World world)
    {
        if (world.Lessons.FirstOrDefault(static lesson => lesson.Chest is { Tickets: < LessonsCanBePlayed.FewestTickets or > LessonsCanBePlayed.MostTickets }) is { } poor)
        {
            throw Mistake(poor, $"its chest holds {LessonsCanBePlayed.FewestTickets} to {LessonsCanBePlayed.MostTickets} tickets");
        }

        foreach (var lesson in world.Lessons)
        {
            if (lesson.Chest?.Words?.Except(world.Words).FirstOrDefault() is { } strange)
            {
                throw Mistake(lesson, $"\"{strange.Text}\" comes out of its chest, but isn't among the new words of this world; take one that is");
            }
        }

        var full = world.Lessons.Where(static lesson => lesson.Chest?.Words is { Count: > 0 });
        if (full.GroupBy(static lesson => string.Join(' ', lesson.Chest!.Words!.Select(static word => word.Id).Order(StringComparer.Ordinal))).FirstOrDefault(static same => same.Skip(1).Any())?.Last() is { } again) // They are full.
        {
            throw Mistake(again, "its chest holds the same words as an earlier one of this world; let others come out of it");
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
            var word = course.FindWord(id) ?? throw Mistake(world, "sounds", $"\"{letters}\" needs a word that begins so; there is no word \"{id}\"{Spelling.Hint(id, course.AllWords.Select(static word => word.Id))}");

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
