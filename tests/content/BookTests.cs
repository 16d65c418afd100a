/*
 * Checks the finished picture books against their scripts, recordings and films. The test of the
 * words joins two sources: ReadWords takes the moments at which words light up from a book's
 * script, and FindBeginning looks in the decoded recording for the sound that starts near each.
 * Other tests compare recordings sample by sample, look for doubled or wrongly coloured friends in
 * the films, and place things in a hand with PropDrawing. The pack comes ready-made from the
 * collection and is only read here.
 */
using System.Collections.Concurrent;
using System.Globalization;
using ContentPack.Games.Books;
using ContentPack.Speech;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Zerin.Engine;

namespace ContentPack.Tests;

/// <summary>All picture books of the course, with their voices.</summary>
[Collection(PackTests.Name)]
public sealed class BookTests(MadePack pack)
{
    private const int Rate = 44100; // Of all voices, in one channel.
    private const double Slice = 0.005;
    /// <summary>
    /// Seconds of silence that must come before a sound for it to count as a beginning: about 30
    /// slices.
    /// </summary>
    private const double Quiet = 0.15;
    /// <summary>
    /// Seconds searched before and after the expected moment, and also the distance within which an
    /// earlier word makes a measurement useless.
    /// </summary>
    private const double Window = 0.3;

    /// <summary>
    /// Loudness of each slice by recording. Many words share a recording, so it is decoded once and
    /// kept; the books are checked in parallel, which is why the dictionary is a concurrent one.
    /// </summary>
    private readonly ConcurrentDictionary<string, float[]> _loudness = new();

    [Fact]
    public void Every_word_lights_up_in_the_moment_it_is_said()
    {
        var late = new ConcurrentBag<string>();
        var measured = 0;
        Parallel.ForEach(Directory.GetDirectories(pack.PathOf("content/books")).Select(Path.GetFileName), book =>
        {
            var words = ReadWords($"activities/{book}.json").ToArray();
            foreach (var (file, word, moment) in words)
            {
                // The beginning of the word before would be taken for it.
                var hasNeighbour = words.Any(other => other.File == file && other.Moment < moment && other.Moment > moment - Window);
                if (!hasNeighbour && FindBeginning(file, moment) is { } heard)
                {
                    Interlocked.Increment(ref measured);
                    // Allows 0.05 seconds, and two slices more because a beginning is only known
                    // to the slice: 0.06 in all.
                    if (Math.Abs(heard - moment) > 0.05 + (2 * Slice))
                    {
                        late.Add($"{file} {word}: lights up at {moment:0.000}, is heard at {heard:0.000}");
                    }
                }
            }
        });
        Assert.True(late.IsEmpty, string.Join('\n', late));
        // Words without a clear beginning are skipped, so without this the test would also pass if
        // nothing could be measured.
        Assert.True(measured > 200, $"only {measured} words could be measured");
    }

    [Fact]
    public void Letters_have_one_size_on_both_pages_and_in_most_of_a_book() => Assert.All(Directory.GetDirectories(pack.PathOf("content/books")), book =>
    {
        // The uuid up to its first hyphen names the spread. Each spread must have a single height;
        // after that, the commonest height must cover three quarters of the spreads, such as 6 of
        // 8.
        var sizes = ReadScript($"activities/{Path.GetFileName(book)}.json")
            .Where(static entity => entity.SelectToken("components.highlight") is not null)
            .GroupBy(static word => ((string)word["uuid"]!).Split('-')[0], static word => (string)word.SelectToken("components.transform.height")!)
            .Select(static spread => Assert.Single(spread.Distinct())).ToArray();
        Assert.True(sizes.CountBy(static size => size).Max(static size => size.Value) >= sizes.Length * 0.75, $"{Path.GetFileName(book)}: {string.Join(' ', sizes)}");
    });

    [Fact]
    public void Nothing_of_a_recording_changes_when_its_page_has_to_turn_first()
    {
        var files = Directory.GetFiles(pack.PathOf("content/books"), "*.ogg", SearchOption.AllDirectories);
        Assert.All(files, file =>
        {
            var text = SpokenWord.ReadRemark(File.ReadAllBytes(file), "title")!; // Each has one.
            var (spoken, read) = (ReadSamples(pack.Course.Speech.FileOf(Recordings.Narrator, text)), ReadSamples(file));
            var pause = read.Length - spoken.Length;
            // Has to come before the comparison: a recording shorter than the spoken one would
            // give a negative pause, at which no span can start. 0.19 seconds are 8379 samples.
            Assert.True(pause > 0.19 * Rate, $"{pause} samples");
            Assert.True(read.AsSpan(pause).SequenceEqual(spoken), "the recording sounds different");
            // The pause may hold the faint noise of compression, but nothing louder than a
            // hundredth of full scale.
            Assert.InRange(read.Take(pause).Max(Math.Abs), 0, 0.01f);
        });
        Assert.NotEmpty(files);
    }

    [Fact]
    public void A_friend_who_falls_into_paint_has_that_colour_in_the_film_too()
    {
        var file = Assert.Single(Directory.GetFiles(pack.PathOf("content/activities"), "rainbow-book-*.film", SearchOption.AllDirectories));
        var friends = JObject.Parse(File.ReadAllText(file))["actors"]!.Where(static actor => (string?)actor["figure"] == "pip").ToArray(); // Each film has actors.
        var colours = friends.Select(static pip => (string?)pip["pictures"]).Distinct().ToArray();
        // An actor without "pictures" gives null, which counts as one look, his own. The next
        // check leaves it out, as it names no file.
        Assert.InRange(colours.Length, 6, friends.Length); // His own, and those of the rainbow.
        Assert.All(colours.OfType<string>(), pictures => Assert.True(File.Exists(Path.Combine(Path.GetDirectoryName(file)!, pictures))));
    }

    [Fact]
    public void A_friend_never_meets_a_twin_in_the_film_of_a_book()
    {
        var twins = new List<string>();
        foreach (var file in Directory.GetFiles(pack.PathOf("content/activities"), "*-book-*.film", SearchOption.AllDirectories))
        {
            // Shadows and pictures in the water have a colour.
            var friends = JObject.Parse(File.ReadAllText(file))["actors"]!.Where(static actor => actor["figure"] is not null && actor["colour"] is null); // Each film has actors.
            foreach (var friend in friends.GroupBy(static actor => (string)actor["figure"]!))
            {
                var seen = friend.Select(SeenFrom).Order().ToArray();
                // The times are sorted by their start, so comparing neighbours finds an overlap.
                // Seen from 0 to 4 and again from 3.9 to 6 is a twin; from 4 on it is the same
                // friend coming back. The 0.01 forgives rounding.
                twins.AddRange(seen.Zip(seen.Skip(1)).Where(static pair => pair.Second.From < pair.First.To - 0.01).Select(_ => $"{Path.GetFileName(file).Split('-')[0]}: {friend.Key}"));
            }
        }

        // The list keeps duplicates, so a second overlap of one of these three fails as well.
        Assert.Equal(["school: character", "school: gus", "school: pip"], twins.Order()); // They look at their own portraits.

        static (double From, double To) SeenFrom(JToken actor)
        {
            // A key is a time and a size. With sizes 0, 1, 1, 0 at 0, 2, 5 and 6 seconds the actor
            // counts as seen from 2 to 5.
            var sizes = actor["scale"]!.Where(static key => (double)key[1]! != 0).Select(static key => (double)key[0]!).ToArray(); // Each has some.
            return (sizes[0], sizes[^1]);
        }
    }

    [Fact]
    public void What_somebody_has_is_where_his_hand_is_whatever_he_does()
    {
        var (held, low, turned) = (FindCookie("Gus hold"), FindCookie("Gus idle"), FindCookie("Gus hold", "flip"));

        Assert.InRange(held.X, 800, 900);
        // In pictures y grows downwards, so a larger y is a lower hand.
        Assert.True(low.Y > held.Y + 40, "the arm hangs down");
        // Gus stands at x 700, and turning mirrors the hand about that line: a cookie at 850 must
        // move to 550.
        Assert.Equal(700 - held.X, turned.X - 700, 1f);

        // The cookie comes before Gus in the list although its place depends on him, so the test
        // also covers a hand that is named before its owner.
        SKPoint FindCookie(string gus, string how = "") => PropDrawing.ReadAll([new("cookie", "gus hand", 100), new(gus, "700 790", 400, how)], pack.Course, Fail)[0].Foot;
    }

    [Theory]
    [InlineData("bird", "500 300", "it stands on its feet in the air")]
    [InlineData("cookie", "mo hand", "mo isn't there to have it")]
    [InlineData("cookie", "gus knee", "\"cookie\" needs a place")]
    public void A_thing_that_would_hang_in_the_air_is_named(string thing, string place, string rule)
    {
        var mistake = Assert.Throws<InvalidOperationException>(() => PropDrawing.ReadAll([new("Gus hold", "700 790", 400), new(thing, place, 100)], pack.Course, Fail));

        Assert.StartsWith($"{thing}: {rule}", mistake.Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// Only makes the exception. PropDrawing gets this as a delegate and does the throwing.
    /// </summary>
    private static InvalidOperationException Fail(string thing, string rule) => new($"{thing}: {rule}");

    /// <summary>
    /// The script is JSON kept as a string inside the JSON of the activity, so it is parsed twice.
    /// </summary>
    private JArray ReadScript(string activity) => JArray.Parse((string)JObject.Parse(File.ReadAllText(pack.PathOf(activity))).SelectToken("content.game.book_content")!);

    /// <summary>The words with the recording in which they are said, and the moment in it when they light up.</summary>
    private IEnumerable<(string File, string Word, double Moment)> ReadWords(string activity)
    {
        var script = ReadScript(activity);
        var voices = script.Where(static entity => entity.SelectToken("components.audio") is not null)
            .Select(static entity => (File: ((string)entity.SelectToken("components.audio.url")!)[1..], Start: Number(entity, "time.start"), End: Number(entity, "time.end"))).ToArray();
        foreach (var word in script.Where(static entity => entity.SelectToken("components.highlight") is not null))
        {
            var moment = Number(word, "highlight.start_time");
            // The end is excluded, so a word on the border of two recordings belongs to the later
            // one. Single throws if a moment lies in none or in several. In a recording from 12 to
            // 20, a word at 14.5 gets the moment 2.5.
            var voice = voices.Single(voice => moment >= voice.Start && moment < voice.End);
            yield return (voice.File, $"{word["uuid"]}", moment - voice.Start);
        }
    }

    /// <summary>When a sound begins near the moment. Null where it follows another without a pause, as no ear could tell either.</summary>
    private double? FindBeginning(string file, double moment)
    {
        var loudness = _loudness.GetOrAdd(file, Measure);
        // What counts as silence is relative to the loudest slice, so quiet and loud recordings
        // are judged alike.
        var floor = loudness.Max() * 0.03f;
        var first = Math.Max(0, (int)((moment - Window) / Slice));
        var quiet = 0;
        // For a moment of 2.0 this goes from about slice 340 to 460. Silence is counted from the
        // first of them only, so a sound in the first 0.15 seconds of the search can't be taken
        // for a beginning.
        for (var i = first; i < Math.Min(loudness.Length, (moment + Window) / Slice); i++)
        {
            if (loudness[i] < floor)
            {
                quiet++;
                continue;
            }

            if (quiet * Slice >= Quiet)
            {
                return i * Slice;
            }

            // A sound after too short a silence belongs to what was said before, so the count
            // starts anew.
            quiet = 0;
        }

        return null;
    }

    private float[] Measure(string file) => [.. ReadSamples(pack.PathOf(file)).Chunk((int)(Slice * Rate)).Select(static slice => slice.Max(Math.Abs))];

    private static float[] ReadSamples(string file)
    {
        using var clip = AudioClip.Decode(file, File.ReadAllBytes(file))!;
        // Rounded, since length times rate can come out just below a whole number, and cutting it
        // off would lose the last sample.
        var samples = new float[(int)Math.Round(clip.Length * (double)Rate)];
        clip.ReadSamples(samples);
        return samples;
    }

    /// <summary>
    /// The script holds its numbers as strings with a decimal point, which must be read alike under
    /// any regional settings.
    /// </summary>
    private static double Number(JToken entity, string path) => double.Parse((string)entity.SelectToken($"components.{path}")!, CultureInfo.InvariantCulture);
}
