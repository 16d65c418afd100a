/*
 * Parses the .film files of the made pack as JSON and checks their timing and layout. Actors have
 * tracks such as move and scale, whose keys are arrays that begin with a time. Two tests look only
 * at certain lines or views and count them, so that they can't pass on nothing. The last two start
 * from the course instead: its songs and animations must lead to films, and its animals need
 * faces.
 */
using System.Text.Json;
using System.Text.RegularExpressions;

namespace ContentPack.Tests;

/// <summary>What the studio makes of the scripts of films and songs.</summary>
[Collection(PackTests.Name)]
public sealed partial class StageTests(MadePack pack)
{
    [Fact]
    public void Nobody_is_sent_to_two_places_at_once()
    {
        var films = Directory.GetFiles(pack.PathOf("content"), "*.film", SearchOption.AllDirectories);
        Assert.NotEmpty(films);
        foreach (var film in films)
        {
            using var text = JsonDocument.Parse(File.ReadAllBytes(film));
            foreach (var actor in text.RootElement.GetProperty("actors").EnumerateArray())
            {
                foreach (var track in new[] { "move", "scale", "turn", "looks" }.Where(track => actor.TryGetProperty(track, out _)))
                {
                    var times = actor.GetProperty(track).EnumerateArray().Select(static key => key[0].GetDouble()).ToArray();
                    // Sorting must change nothing: times 1, 3, 2 fail, while 1, 2, 2 pass, since
                    // equal times may stand in either order.
                    Assert.True(times.Order().SequenceEqual(times), $"{Path.GetFileName(film)}: {actor}");
                }
            }
        }
    }

    [Fact]
    public void What_is_gone_does_not_flash_up_once_more()
    {
        foreach (var film in Directory.GetFiles(pack.PathOf("content"), "*.film", SearchOption.AllDirectories))
        {
            using var text = JsonDocument.Parse(File.ReadAllBytes(film));
            foreach (var actor in text.RootElement.GetProperty("actors").EnumerateArray().Where(static actor => actor.TryGetProperty("scale", out _)))
            {
                var sizes = actor.GetProperty("scale").EnumerateArray().Select(static key => (IsSudden: key.GetArrayLength() == 3, Height: key[2].GetDouble())).ToArray();
                // Looks at three keys in a row, where a key with three entries is sudden. Heights
                // 0, 1, 0 with a sudden middle are a flash; 0, 1, 1, 0 are not, as no middle key
                // has nothing on both sides.
                Assert.DoesNotContain(sizes.Zip(sizes.Skip(1), sizes.Skip(2)), static keys => keys is ({ Height: 0 }, { IsSudden: true, Height: > 0 }, { Height: 0 }));
            }
        }
    }

    [Fact]
    public void Nobody_has_two_things_on_in_one_place()
    {
        foreach (var film in Directory.GetFiles(pack.PathOf("content"), "*.film", SearchOption.AllDirectories))
        {
            using var text = JsonDocument.Parse(File.ReadAllBytes(film));
            var worn = text.RootElement.GetProperty("actors").EnumerateArray().Where(static actor => actor.TryGetProperty("on", out _) && actor.TryGetProperty("scale", out _)).ToArray();
            // The place is the JSON text of "on" joined with that of "move", so things share it
            // only when both are written alike.
            foreach (var place in worn.GroupBy(static thing => $"{thing.GetProperty("on")}{thing.GetProperty("move")}"))
            {
                // Each is there from the key before it grows until it is nothing again.
                var times = place.Select(static thing => thing.GetProperty("scale").EnumerateArray().Where(static key => key[2].GetDouble() > 0).Select(static key => key[0].GetDouble()).ToArray()).OrderBy(static shown => shown[0]).ToArray();
                // Neighbours in time are compared: one seen from 2 to 5 and the next from 5 to 8
                // pass, but 2 to 6 and 5 to 8 overlap. Whatever has a follower also needs at least
                // two visible keys.
                Assert.All(times.Zip(times.Skip(1)), pair => Assert.True(pair.First.Length > 1 && pair.First[^1] <= pair.Second[0], $"{Path.GetFileName(film)}: {place.Key}"));
            }
        }
    }

    [Fact]
    public void Whoever_says_that_he_is_tired_or_hungry_looks_so()
    {
        string[] feelings = ["tired", "hungry", "shiver", "sad"];
        var lines = 0;
        foreach (var film in Directory.GetFiles(pack.PathOf("content"), "*.film", SearchOption.AllDirectories))
        {
            using var text = JsonDocument.Parse(File.ReadAllBytes(film));
            var friends = text.RootElement.GetProperty("actors").EnumerateArray().Where(static actor => actor.TryGetProperty("clips", out _) && actor.TryGetProperty("name", out _)).ToArray();
            var sounds = text.RootElement.TryGetProperty("sounds", out var all) ? all.EnumerateArray().ToArray() : []; // Songs have their own.
            foreach (var line in sounds.Where(static sound => sound.TryGetProperty("speaker", out _) && Feeling().IsMatch($"{sound.GetProperty("file")}")))
            {
                var at = line.GetProperty("at").GetDouble();
                foreach (var speaker in friends.Where(friend => $"{friend.GetProperty("name")}" == $"{line.GetProperty("speaker")}"))
                {
                    lines++;
                    // The clip must begin less than three seconds before or after the line: for a
                    // line at 10, a clip at 7.5 is near enough and one at 13 is not. Any of the
                    // feelings will do, so "shiver" can go with "im-cold".
                    Assert.True(speaker.GetProperty("clips").EnumerateArray().Any(clip => Math.Abs(clip[0].GetDouble() - at) < 3 && feelings.Contains(clip[1].GetString())), $"{Path.GetFileName(film)}: {line}");
                }
            }
        }

        // If speakers and friends no longer had matching names, the loops would check nothing, and
        // this fails then.
        Assert.NotEqual(0, lines);
    }

    [Fact]
    public void A_close_up_cuts_no_friend()
    {
        var seen = 0;
        foreach (var film in Directory.GetFiles(pack.PathOf("content"), "*.film", SearchOption.AllDirectories))
        {
            using var text = JsonDocument.Parse(File.ReadAllBytes(film));
            // Entry 0 is the time, 1 the place across and 3 the enlargement. What follows the
            // fourth entry is left out before GetDouble, which throws on anything but a number.
            var views = text.RootElement.TryGetProperty("views", out var all) ? all.EnumerateArray().Select(static view => view.EnumerateArray().Take(4).Select(static number => number.GetDouble()).ToArray()).ToArray() : [];
            var friends = text.RootElement.GetProperty("actors").EnumerateArray().Where(static actor => actor.TryGetProperty("figure", out _) && actor.TryGetProperty("move", out _)).ToArray();
            foreach (var (view, friend) in views.Where(static view => view[3] > 1).SelectMany(view => friends.Select(friend => (view, friend))))
            {
                var keys = friend.GetProperty("move").EnumerateArray().ToArray();
                // Taking the last key at or before the view relies on keys in order of time, which
                // Nobody_is_sent_to_two_places_at_once checks.
                var stands = Array.FindLast(keys, key => key[0].GetDouble() <= view[0]);
                // JsonElement is a struct, so finding nothing gives the kind Undefined and not
                // null: the friend has no place yet. A key less than a second from the view means
                // that it may be moving.
                if (stands.ValueKind == JsonValueKind.Undefined || Array.Exists(keys, key => Math.Abs(key[0].GetDouble() - view[0]) < 1))
                {
                    continue; // On its way.
                }

                seen++;
                // Both are half widths around a middle. An enlargement of 2 gives an edge of 480,
                // and a height of 1 a body of 130. A friend 300 away ends at 430 and is wholly in;
                // 700 away it begins at 570 and is wholly out; 400 away it reaches from 270 to 530
                // and is cut.
                var (edge, body) = (960 / view[3], friend.GetProperty("scale")[0][2].GetDouble() * 130);
                var away = Math.Abs(stands[1].GetDouble() - view[1]);
                Assert.True(away + body <= edge || away - body >= edge, $"{Path.GetFileName(film)}: {friend.GetProperty("name")} at second {view[0]}");
            }
        }

        Assert.NotEqual(0, seen);
    }

    [Fact]
    public void Every_song_has_a_stage_and_every_word_of_a_film_is_shown()
    {
        foreach (var game in pack.Course.Games.Where(static game => game.Kind is "song" or "animation"))
        {
            var content = File.ReadAllText(pack.PathOf($"activities/{game.Number}.json"));
            var film = System.Text.RegularExpressions.Regex.Match(content, "/([^/\"]+)\\.film").Groups[1].Value;
            // Without a match group 1 is an empty text, so a missing film is told here with its
            // lesson.
            Assert.True(film.Length > 0, $"{game.Lesson.Id} {game.Kind} has no film.");
            if (game.Kind == "animation")
            {
                var text = File.ReadAllText(Directory.GetFiles(pack.PathOf("content"), $"{film}.film", SearchOption.AllDirectories).Single());
                // The raw text is searched, so a figure is found only where the film has no space
                // after the colon.
                Assert.All(game.Read<IReadOnlyList<Word>>(), word => Assert.True(text.Contains($"stage/{word.Picture}", StringComparison.Ordinal) || text.Contains($"\"figure\":\"{word.Picture}\"", StringComparison.Ordinal), $"{film} shows no {word.Text}."));
            }
        }
    }

    [Fact]
    public void Every_animal_has_a_face_and_keeps_its_eyes_in_paint()
    {
        Assert.Empty(pack.Course.AllWords.Where(word => word.Category == "animals" && !pack.Course.Sources.Emoji.HasFace(word.Picture)).Select(static word => word.Text));
        var painted = Directory.GetFiles(pack.PathOf("content"), "fish-yellow.svg", SearchOption.AllDirectories).Single();
        // The whole tag is compared as text, so even another order of its attributes fails.
        Assert.Contains("<ellipse cx=\"8.5\" cy=\"16.5\" rx=\"1.6\" ry=\"2\" fill=\"#321B41\"/>", File.ReadAllText(painted), StringComparison.Ordinal);
    }

    /// <summary>
    /// The feeling must end as a word: "im-sad-today" would match, "im-saddle" would not.
    /// </summary>
    [GeneratedRegex("im-(tired|hungry|cold|scared|sad)\\b")]
    private static partial Regex Feeling();
}
