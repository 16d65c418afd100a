using System.Diagnostics;
using System.Text;
using System.Text.RegularExpressions;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Rules;
using Newtonsoft.Json.Linq;

namespace ContentPack.Tests;

/// <summary>A teacher adds a world to a copy of the sources, with a mistake in it.</summary>
public sealed class NewWorldTests : IClassFixture<NewWorldTests.Desk>
{
    private const string World = """
        environment: japan_1
        words: |
          raccoon | raccoon | animals | The raccoon is gray.
        sounds: {r: raccoon}
        soundOut: raccoon | r a c c oo n
        lessons:
          - id: zoo-1
            title: At the zoo
            chest: 2 | raccoon
            games:
              - speech_rec: raccoon
              - quiz_show:
              - listen_for_meaning:
              - animation: raccoon
        conversations:
          - lines: |
              Kivo: Is it a bird? No. It's a raccoon.
              Kivo: Hello!
            seen: |
              raccoon middle comes
              raccoon hops
            question: What is it?
            right: raccoon
            wrong: bird
        questions: |
          raccoon | Is it a bird? | no | No! It's a raccoon.
          raccoon | Do you sleep at night? | yes | Yes! Good night!
        """;

    public NewWorldTests(Desk desk)
    {
        Folder = desk.Folder;
        Directory.Delete(Folder, recursive: true); // With what the test before has changed.
        var real = Sources.Find().Folder;
        Directory.CreateDirectory(Path.Combine(Folder, "worlds"));
        LinkAll(real, Folder, "worlds", "course.yaml");
        foreach (var world in Directory.GetFiles(Path.Combine(real, "worlds")))
        {
            File.Copy(world, Path.Combine(Folder, "worlds", Path.GetFileName(world)));
        }

        File.WriteAllText(Path.Combine(Folder, "course.yaml"), File.ReadAllText(Path.Combine(real, "course.yaml")).Replace("garden", "garden zoo", StringComparison.Ordinal));
    }

    private string Folder { get; }

    [Theory]
    [InlineData("japan_1", "africa_1", "environment: the game has painted no \"africa_1\"")]
    [InlineData("zoo-1", "garden-1", "lesson \"garden-1\": worlds/garden.yaml has a lesson of this id")]
    [InlineData("raccoon |", "turtle |", "\"turtle\": worlds/sea.yaml had it first")]
    [InlineData("speech_rec", "speach_rec", "there is no kind of game called \"speach_rec\", only animation")]
    [InlineData("speech_rec: raccoon", "speech_rec: Racoon", "line 11, lessons, 1, games, 1, speech_rec: there is no word \"Racoon\"; perhaps \"raccoon\"")]
    [InlineData("speech_rec: raccoon", "speech_rec:", "it needs words behind the colon")]
    [InlineData("words:", "arrival: \"kivo comes | Kivvo: Hello!\"\nwords:", "the film with \"Kivvo: Hello!\": nobody is called Kivvo")]
    [InlineData("words:", "arrival: \"kivo comes, cat comes | Kivo: Here is a dog!\"\nwords:", "the film with \"Here is a dog!\": this is said, but no dog is there")]
    [InlineData("words:", "arrival: \"kivo comes, cat comes | Kivo: I like cheese. Look, a little dog!\"\nwords:", "line 2, the film with \"I like cheese. Look, a little dog!\": this is said, but no dog is there")]
    [InlineData("words:", "arrival: \"kivo comes, sheep*3 comes | Kivo: Look! Two sheep!\"\nwords:", "the film with \"Look! Two sheep!\": this is said, but the sheep is there 3 times")]
    [InlineData("words:", "arrival: \"kivo comes, red-apple falls | Kivo: A blue apple!\"\nwords:", "the film with \"A blue apple!\": this is said, but the apple isn't blue")]
    [InlineData("words:", "arrival: \"kivo comes | Kivo is sleeping.\"\nwords:", "the film with \"Kivo is sleeping.\": this is said, but nobody is sleeping")]
    [InlineData("words:", "arrival: \"landmark left-half, kivo comes | Kivo: Hello!\"\nwords:", "the film with \"landmark left-half\": it can stand at a place, as in \"landmark half-left\"")]
    [InlineData("right: raccoon\n    wrong: bird", "right: bird\n    wrong: raccoon", "line 16, conversations, 1: \"What is it?\" has the answer \"bird\", but what they say last is \"raccoon\"")]
    [InlineData("words:", "arrival: \"kivo comes | Kivo: Hello!\"\nwords:", "arrival: \"japan_1\" greets children with the film of the world \"garden\" already")]
    [InlineData("raccoon hops", "racoon hops", "line 16, the film with \"racoon hops\": ")]
    [InlineData("raccoon hops", "raccoon hopps", "line 16, the film with \"raccoon hopps\": nobody knows what \"hopps\" means here")]
    [InlineData("| no | No!", "| yes | No!", "line 26, questions: \"Is it a bird?\" has the answer yes, so what the quizmaster says then has to begin with Yes")]
    [InlineData("| no | No!", "| yes | Yes!", "line 26, questions: the picture shows the raccoon, so \"Is it a bird?\" has the answer no")]
    [InlineData("raccoon | Is it a bird?", "raccoon | Is it a raccoon?", "line 26, questions: the picture shows the raccoon, so \"Is it a raccoon?\" has the answer yes")]
    [InlineData("No! It's a raccoon", "No! It's a little turtle", "line 26, questions: the picture shows the raccoon, but the quizmaster says \"No! It's a little turtle.\"")]
    [InlineData("speech_rec: raccoon", "speech_production: What is it? | raccoon | a turtle", "speech_production: the picture shows the raccoon, but the first right answer is \"a turtle\"")]
    [InlineData("speech_rec: raccoon", "speech_production: What color is it? | frog | red", "but the first right answer is \"red\", and so a child would learn that; begin with one that says \"green\"")]
    [InlineData("speech_rec: raccoon", "read_for_meaning: a blue turtle | raccoon | turtle lion", "read_for_meaning: \"a blue turtle\" has the answer \"raccoon\", but speaks of the turtle")]
    [InlineData("speech_rec: raccoon", "sequencing_bites: {tiles: hen | h e m}", "sequencing_bites: \"h e m\" doesn't spell \"hen\"")]
    [InlineData("speech_rec: raccoon", "sequencing_bites: {tiles: three | 1 3 2}", "sequencing_bites: \"1 3 2\" counts neither up nor down")]
    [InlineData("The raccoon is", "The turtle is", "line 3, words: the sentence of \"raccoon\" speaks of \"turtle\"")]
    [InlineData("raccoon | raccoon |", "raccoon | turtle |", "line 3, words: \"raccoon\" has the drawing of \"turtle\" (content/worlds/sea.yaml, line")]
    [InlineData("raccoon | raccoon |", "raccoon | cow-face |", "line 3, words: \"raccoon\" has the drawing \"cow-face\", which seems to show \"cow\"")]
    [InlineData("{r: raccoon}", "{t: raccoon}", "sounds: \"t\" isn't heard in \"raccoon\"")]
    [InlineData("r a c c oo n", "r a k k oo n", "line 5, soundOut: \"r a k k oo n\" doesn't spell \"raccoon\"")]
    [InlineData("r a c c oo n", "r a cc oo n", "line 5, soundOut: nobody knows how \"cc\" sounds")]
    [InlineData("speech_rec: raccoon", "read_for_meaning: a raccoon | raccoon | raccoon lion", "read_for_meaning: The picture 'shared_images_words_raccoon' is right and wrong")]
    [InlineData("    title", "\ttitle", "line 8: a tab stands at its beginning")]
    [InlineData("title: At", "title: Zoo: at", "line 8: a text with a colon in it needs quotes")]
    public void Its_mistakes_are_told_in_plain_words(string right, string wrong, string message)
    {
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World.Replace(right, wrong, StringComparison.Ordinal));
        var mistake = Assert.Throws<SourceException>(() => new CoursePack(Course.Read(new Sources(Folder))));
        Assert.StartsWith("content/worlds/", mistake.Message, StringComparison.Ordinal);
        Assert.Contains(message, mistake.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Of_many_mistakes_the_first_one_is_told()
    {
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World);
        foreach (var world in Directory.GetFiles(Path.Combine(Folder, "worlds")))
        {
            var text = File.ReadAllText(world);
            File.WriteAllText(world, text.Insert(text.IndexOf("      - ", StringComparison.Ordinal), "      - sequencing_bites: {tiles: hen | h e m}\n"));
        }

        var mistake = Assert.Throws<SourceException>(() => new CoursePack(Course.Read(new Sources(Folder))));
        Assert.StartsWith("content/worlds/garden.yaml, line 26", mistake.Message, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("garden zoo", 1)]
    [InlineData("party zoo", 1)]
    [InlineData("party zoo", 4)]
    public void A_small_one_makes_no_word_of_the_others_forgotten_wherever_it_stands(string place, int lessons)
    {
        var more = string.Concat(Enumerable.Range(2, lessons - 1).Select(static number => $"  - {{id: zoo-{number}, title: More, games: [speech_rec: raccoon]}}\n"));
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World.Replace("conversations:", more + "conversations:", StringComparison.Ordinal));
        var order = Path.Combine(Folder, "course.yaml");
        File.WriteAllText(order, File.ReadAllText(order).Replace("garden zoo", "garden", StringComparison.Ordinal).Replace(place.Split(' ')[0], place, StringComparison.Ordinal));
        var pack = Path.Combine(Folder, "pack");
        MadePack.CopyWhatIsThere(pack);
        new Workshop(pack, _ => { }).Make([.. Pack.From(Course.Read(new Sources(Folder))).Where(static product => product.Path is "lessons.json" or "questions.json" || product.Path.StartsWith("activities/", StringComparison.Ordinal))]);
        Assert.Empty(new WordsComeBack().Check(new FinishedPack(pack)));
    }

    [Fact]
    public void Many_of_a_kind_stand_in_one_row_wherever_that_is()
    {
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World
            .Replace("raccoon middle comes", "raccoon*9 pops", StringComparison.Ordinal).Replace("raccoon hops", "raccoon* turns", StringComparison.Ordinal));
        var films = Pack.From(Course.Read(new Sources(Folder))).Where(static product => Path.GetFileName(product.Path).StartsWith("zoo-", StringComparison.Ordinal));
        var actors = films.SelectMany(static film => JObject.Parse(Encoding.UTF8.GetString(film.Make()))["actors"]!);
        var places = actors.Where(static actor => $"{actor["name"]}".StartsWith("raccoon#", StringComparison.Ordinal)).Select(static actor => (float)actor["move"]![0]![1]!).ToArray();
        Assert.Equal(9, places.Length);
        Assert.Equal(places.Order(), places);
    }

    [Fact]
    public void Tiles_with_nothing_written_on_them_are_all_heard()
    {
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World.Replace("speech_rec: raccoon", "sequencing_bites: {sounds: duck | d u (ck) | b}", StringComparison.Ordinal));
        var course = Course.Read(new Sources(Folder));
        var number = course.Games.Single(static game => game is { World.Id: "zoo", Kind: "sequencing_bites" }).Number;
        var activity = Pack.From(course).Single(product => product.Path == $"activities/{number}.json");
        var game = JObject.Parse(Encoding.UTF8.GetString(activity.Make()))["content"]!["game"]!;
        Assert.Equal("SOUND", (string?)game["type"]);
        Assert.Equal(4, game["rounds"]![0]!["tiles"]!.Select(static tile => (string?)tile["audio"]).Where(static audio => audio?.Length > 0).Distinct().Count());
    }

    [Fact]
    public void What_may_be_meant_so_is_told_and_stops_nobody()
    {
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World.Replace("Hello!", "Look at its aers!", StringComparison.Ordinal)
            .Replace("Do you sleep at night", "Do you see grapes", StringComparison.Ordinal).Replace("speech_rec: raccoon", "speech_rec: raccoon elephant", StringComparison.Ordinal)
            .Replace("The raccoon is gray.", "The raccoon likes fish.", StringComparison.Ordinal));
        var course = Course.Read(new Sources(Folder));
        _ = new CoursePack(course);
        Assert.Contains(course.Speech.FindUnknownWords(), static mistake => mistake.Message.StartsWith(
            "content/worlds/zoo.yaml, line 18: the voice doesn't know the word \"aers\" of \"Look at its aers!\"; perhaps \"ears\"", StringComparison.Ordinal));
        Assert.Contains(course.Doubts, static doubt => doubt.Message.StartsWith(
            "content/worlds/zoo.yaml, line 27, questions: does this picture fit? It shows the raccoon, but \"Do you see grapes?\" speaks of the grapes", StringComparison.Ordinal));
        Assert.Contains(course.Doubts, static doubt => doubt.Message.StartsWith(
            "content/worlds/zoo.yaml, line 11, lessons, 1, games, 1, speech_rec: does a child know \"elephant\" here?", StringComparison.Ordinal));
        Assert.Contains(course.Doubts, static doubt => doubt.Message.StartsWith(
            "content/worlds/zoo.yaml, line 3, the film with \"The raccoon likes fish.\": is it right that no fish is there?", StringComparison.Ordinal));
    }

    /// <summary>Each was refused once, for a reason that wasn't true.</summary>
    [Fact]
    public void Honest_lines_are_taken_as_they_are()
    {
        const string HonestWorld = """
            environment: japan_1
            words: |
              raccoon | raccoon | animals | The raccoon isn't red.
              sofa | couch-and-lamp | things | I sit on the sofa. | light
            lessons:
              - id: zoo-1
                title: At the zoo
                games:
                  - read_for_meaning: |
                      It isn't red. It's yellow. | banana | apple crab
                      It's not a cat. | dog | cat
                      The cow eats green grass. | cow | pig horse
                      It eats green grass. | cow | frog pig
                      The sun is yellow, and the sky is blue. | sun | rain moon
                      Grandma's red bike is here. | grandma | crab cow
                      She has a red dress. | girl | cow pig
                  - speech_production: |
                      What color is it? | banana | yellow; it's yellow; a yellow banana
                      What does the cow say? | cow | moo; the cow says moo
                      What's the weather like? | sun | sunny; it's sunny
                      What is your favorite color? | red | red; blue; green
                      Is it a cat or a dog? | dog | it's a dog, not a cat
                  - word_bubbles:
                      sounds: |
                        sh | sheep shark
                        C | cat cow
                  - quiz_show:
                  - listen_for_meaning:
            questions: |
              zebra | Is the zebra purple? | no | No! It's black and white.
              strawberry | Are bananas red? | no | No! Bananas are yellow.
              apple | Are all apples red? | no | No! Some are green.
              caterpillar | Is it a snail? | no | No! It's a baby butterfly.
              whale | Is it a boat? | no | No! It's an animal as big as a ship.
              cow | Does the cow eat green grass? | yes | Yes! Yum!
              cow | Is the cow's milk white? | yes | Yes! It's white.
              crab | Is the crab blue or red? | yes | Yes! It's red.
              crab | Is the sea blue? | yes | Yes! The sea is blue.
              grandma | Does Grandma's bike have two wheels? | yes | Yes! One, two!
              snowman | Is his nose a carrot? | yes | Yes! It's an orange carrot.
              parrot | Is it a fly? | no | No! It's a bird, and it can fly.
              gus | Is it a dog? | no | No! It's a goat, not a dog.
              socks | Are they gloves? | no | No! They're socks.
              dog | Does it say woof? | yes | Yes! Woof, woof!
            conversations:
              - lines: |
                  Kivo: Is my ball on the chair?
                  Pip: It's under the bed, not on the chair.
                seen: |
                  bed 1/2 pops, chair 2/2 pops
                  bed hops
                question: Where is the ball?
                right: bed
                wrong: chair door
              - lines: |
                  Kivo: What do you have?
                  Pip: A ball and a teddy bear.
                seen: |
                  soccer-ball 1/2 pops, teddy-bear 2/2 pops
                  teddy-bear hops
                question: What does Pip have?
                right: teddy_bear
                wrong: ball car
            """;
        var order = Path.Combine(Folder, "course.yaml");
        File.WriteAllText(order, File.ReadAllText(order).Replace("garden zoo", "garden", StringComparison.Ordinal).Replace("party", "party zoo", StringComparison.Ordinal));
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), HonestWorld);
        var course = Course.Read(new Sources(Folder));
        _ = new CoursePack(course);
        Assert.Empty(course.Doubts.Select(static doubt => doubt.Message));
        Assert.DoesNotContain(course.Speech.FindUnknownWords(), static mistake => mistake.Message.Contains("\"grandma's\"", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("town/houses.yaml", "speech_rec: 0", "art: 0", "content/town/houses.yaml, \"speech_rec\": no house has a price for this kind of game")]
    [InlineData("town/houses.yaml", "speech_rec speech", "art speech", "content/town/houses.yaml, \"speech_rec\": the house \"Games\" has no shelf for this kind of game")]
    [InlineData("town/houses.yaml", "word_tapper: 3", "word_tapper: 30", "content/town/houses.yaml, \"word_tapper\": it costs 30 tickets, and what comes next to it only 3")]
    [InlineData("pets/pets.yaml", "cost: 150", "cost: 1500", "content/pets/pets.yaml, \"bear\": it costs 1500 tickets")]
    [InlineData("worlds/farm.yaml", "id: farm-3", "id: farm-three", "content/numbers.json, \"farm-3\": there is no such lesson any more")]
    [InlineData("worlds/farm.yaml", "      - art: horse\n", "", "content/numbers.json, \"farm-2/art\": the lesson has no such game any more")]
    [InlineData("numbers.json", "\"farm-2/art\": \"", "\"farm-2/art\": \"1", "content/numbers.json, \"farm-2/art\": \"1")]
    [InlineData("scenes/meadow.svg", "word=\"cow\"", "word=\"pig\"", "content/scenes/meadow.svg, name=\"cow\": this shows the cow, but a child hears \"pig\"")]
    [InlineData("worlds/farm.yaml", "pig | animals", "pig | animal", "content/worlds/farm.yaml, line 14, words: nobody knows what to do with the category \"animal\"; perhaps \"animals\"")]
    [InlineData("worlds/farm.yaml", "is it? | mouse | mouse; a", "is it? | pig | pig; a", "content/worlds/farm.yaml, line 50, lessons, 2, games, 3, speech_production: \"What is it? pig\" is asked in line ")]
    [InlineData("worlds/farm.yaml", "2 | horse cow", "2 | horse lion", "content/worlds/farm.yaml, line 28, lesson \"farm-1\": \"lion\" comes out of its chest")]
    [InlineData("worlds/farm.yaml", "It says quack. | duck", "It says moo. | duck", "content/worlds/farm.yaml, line 80, lessons, 4, games, 3, read_for_meaning: the picture shows the duck, but \"It says moo.\" speaks of the cow")]
    [InlineData("worlds/farm.yaml", "animals | The duck says quack.", "animals | The duck says moo.", "content/worlds/farm.yaml, line 17, words: \"The duck says moo.\" doesn't fit the question \"Does it say moo?\" (content/worlds/farm.yaml, line 115)")]
    [InlineData("worlds/farm.yaml", "moo? | no | No!", "quack? | no | No!", "content/worlds/farm.yaml, line 115, questions: the picture shows the duck, so \"Does it say quack?\" has the answer yes")]
    [InlineData("town/houses.yaml", "level-1", "level-one", "content/town/houses.yaml, \"first_words\": nothing is called \"level-one\"")]
    [InlineData("books/farm.yaml", "farm-near: |\n    Gus eat | 380 960 | 560\n    flower", "water: |\n    Mo sleep | 380 960 | 560\n    shark", "content/books/farm.yaml, cover: it shows nothing that is on the pages")]
    [InlineData("worlds/farm.yaml", "This is a duck. The duck says quack.", "This is a cow. It says moo.", "content/books/farm.yaml, \"This is a cow. It says moo.\": this is read, but no cow is there")]
    [InlineData("worlds/camping.yaml", "The map is in the van.", "The map is on the van.", "content/pictures/sentences/the-map-is-in-the-van.svg: no game shows this sentence any more; the nearest is \"The map is on the van.\", whose drawing is called the-map-is-on-the-van.svg")]
    [InlineData("scenes/farm.svg", "word=\"rooster\"", "word=\"duck\"", "content/scenes/farm.svg, name=\"rooster\": a child hears \"duck\" here")]
    [InlineData("scenes/meadow.svg", "word=\"horse\"", "word=\"pig\"", "content/scenes/meadow.svg, name=\"horse\": this shows the horse, but a child hears \"pig\"")]
    [InlineData("worlds/sea.yaml", "whale\n\nconv", "horse\n\nconv", "content/worlds/sea.yaml, song, cover: the song never speaks of \"horse\"")]
    [InlineData("worlds/sea.yaml", "keycap-1 | numbers | I see one whale.\n  two | keycap-2", "keycap-2 | numbers | I see one whale.\n  two | keycap-1", "content/worlds/sea.yaml, line 15, words: \"one\" has the drawing \"keycap-2\", which seems to show \"two\"")]
    [InlineData("worlds/sea.yaml", "crab | Is it a turtle? | no | No!", "crab | Is the crab blue? | yes | Yes!", "content/worlds/sea.yaml, line 95, questions: the picture shows the crab, but \"Is the crab blue?\" speaks of something blue")]
    [InlineData("worlds/sea.yaml", "crab | Is it a turtle?", "crab | Is the crab red?", "content/worlds/sea.yaml, line 95, questions: the picture shows the crab, so \"Is the crab red?\" has the answer yes")]
    [InlineData("worlds/sea.yaml", "No! It's a crab.", "No! It's a blue crab.", "content/worlds/sea.yaml, line 95, questions: the picture shows the crab, but the quizmaster says \"No! It's a blue crab.\", and that is something blue")]
    [InlineData("worlds/sea.yaml", "crab is red", "crab is blue", "content/worlds/sea.yaml, line 10, words: the sentence of \"crab\" speaks of something blue")]
    [InlineData("worlds/farm.yaml", "mouse | Is it a horse? | no | No! It's a little mouse.", "gus | Is Gus a goat ? | yes | Yes!", "content/worlds/farm.yaml, line 117, questions: \"Gus: Is Gus a goat ?\" is asked in line 116 already")]
    [InlineData("scenes/meadow.svg", "at=\"440 600\"", "at=\"4400 600\"", "content/scenes/meadow.svg, word=\"pig\": it lies outside of the scene, which is 1080 wide and 810 high")]
    [InlineData("books/farm.yaml", "cow | 960 780", "cow | 9600 780", "content/books/farm.yaml, cow: nobody sees it at 9600 780")]
    [InlineData("books/farm.yaml", "cow | 960 780 | 380", "cow | 960 780 | 380 | from 90", "content/books/farm.yaml, cow: it comes after 90 seconds")]
    [InlineData("worlds/farm.yaml", "pig rabbit duck\n", "pig rabbit goat\n", "content/worlds/farm.yaml, line 32, lessons, 1, games, 1, puzzle: content/scenes/meadow.svg has nothing with the word \"goat\"")]
    [InlineData("worlds/camping.yaml", "v | van\n", "v | van fox\n", "content/worlds/camping.yaml, line 72, lessons, 4, games, 2, word_bubbles: \"fox\" doesn't begin with \"v\"")]
    [InlineData("worlds/farm.yaml", "h: hen", "h: fish", "content/worlds/farm.yaml, sounds: in \"fish\", \"h\" doesn't sound")]
    [InlineData("town/houses.yaml", "book | level-2", "book | level-1", "content/town/houses.yaml, \"book\": no shelf takes that of lesson \"snow-")]
    [InlineData("voices/pronunciations.tsv", "\nzurich\t", "\nzurich ", "content/voices/pronunciations.tsv, line 19872: \"zurich zˈuɹɪk\" needs a word and its sounds")]
    public void A_slip_in_what_is_there_already_is_told_before_it_reaches_a_family(string file, string right, string wrong, string message)
    {
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World);
        var path = MakeOwn(file);
        var text = File.ReadAllText(path);
        File.Delete(path); // The link alone.
        File.WriteAllText(path, text.Replace(right, wrong, StringComparison.Ordinal));
        Assert.StartsWith(message, Assert.Throws<SourceException>(() => Pack.From(Course.Read(new Sources(Folder)))).Message, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("pictures/brown.svg", "pictures/green.svg", "its drawing \"brown\" isn't brown, but green")]
    [InlineData("pictures/brown.svg", "pictures/cup.svg", "has the same drawing for \"cup\" and \"brown\"")]
    [InlineData("pictures/brown.svg", "", "nothing is to be seen in its drawing \"brown\"")]
    [InlineData("pictures/sentences/the-map-is-in-the-van.svg", "pictures/sentences/the-cat-is-on-the-chair.svg", "\"The map is in the van.\" needs the map in its drawing")]
    [InlineData("pictures/dad.svg", "pictures/mom.svg", "\"dad\" has the drawing \"dad\", which seems to show \"mom\"")]
    [InlineData("colouring/horse.svg", "colouring/elephant.svg", "content/colouring/horse.svg: \"horse\" needs the horse in its drawing")]
    public void A_file_that_was_saved_over_another_one_is_told(string file, string other, string message)
    {
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World);
        var text = other.Length == 0 ? """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32"/>""" : File.ReadAllText(Path.Combine(Folder, other));
        var path = MakeOwn(file);
        File.Delete(path);
        File.WriteAllText(path, text);
        Assert.Contains(message, Assert.Throws<SourceException>(() => Pack.From(Course.Read(new Sources(Folder)))).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_picture_of_which_only_a_part_would_be_seen_is_told()
    {
        var path = MakeOwn("pictures/banana.svg");
        File.Delete(path);
        File.WriteAllText(path, """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"/>""");
        var mistake = Assert.Throws<SourceException>(() => new Sources(Folder).Emoji.ShapesOf("banana", "", ""));
        Assert.StartsWith("content/pictures/banana.svg: only a part of it would be seen", mistake.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_voice_that_says_nothing_is_told()
    {
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World);
        var path = MakeOwn("voices/narrator/cow.ogg");
        var voice = File.ResolveLinkTarget(path, returnFinalTarget: true)!.FullName; // All files of a copy are links.
        File.Delete(path);
        using (var silence = Process.Start("ffmpeg", ["-v", "error", "-nostdin", "-i", voice, "-map_metadata", "0:s:0", "-af", "volume=0", path]))
        {
            silence.WaitForExit();
        }

        Assert.Contains("nothing is heard where narrator says \"cow\"", Assert.Throws<SourceException>(() => Pack.From(Course.Read(new Sources(Folder)))).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_game_that_was_let_go_finds_its_stars_when_it_comes_back()
    {
        var numbers = MakeOwn("numbers.json");
        var before = new Numbers(new Sources(Folder)).Of("farm-2", "art");
        var text = File.ReadAllText(numbers);
        File.Delete(numbers);
        File.WriteAllText(numbers, Regex.Replace(text, "(\"farm-2/art\": \"[^\"]+)", "$1 let go"));
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World);
        var farm = Path.Combine(Folder, "worlds", "farm.yaml");
        var lessons = File.ReadAllText(farm);
        File.WriteAllText(farm, lessons.Replace("      - art: horse\n", "", StringComparison.Ordinal));
        var without = Course.Read(new Sources(Folder));
        _ = new CoursePack(without);
        Assert.DoesNotContain(without.Games, game => game.Number == before);

        var again = new Numbers(new Sources(Folder));
        Assert.Equal(before, again.Of("farm-2", "art"));
        Assert.True(again.Save());
        Assert.DoesNotContain("let go", File.ReadAllText(numbers), StringComparison.Ordinal);
    }

    [Fact]
    public void A_world_that_is_on_no_way_is_not_forgotten()
    {
        File.WriteAllText(Path.Combine(Folder, "worlds", "moon.yaml"), World);
        File.WriteAllText(Path.Combine(Folder, "worlds", "zoo.yaml"), World.Replace("raccoon |", "skunk |", StringComparison.Ordinal));
        Assert.StartsWith("content/worlds/moon.yaml: ", Assert.Throws<SourceException>(() => Course.Read(new Sources(Folder))).Message, StringComparison.Ordinal);
    }

    /// <summary>Until here, all folders and files are links to the real ones.</summary>
    private string MakeOwn(string file)
    {
        var folder = Folder;
        foreach (var part in file.Split('/')[..^1])
        {
            folder = Path.Combine(folder, part);
            if (new DirectoryInfo(folder).LinkTarget is { } real)
            {
                Directory.Delete(folder); // The link alone.
                Directory.CreateDirectory(folder);
                LinkAll(real, folder);
            }
        }

        return Path.Combine(Folder, file);
    }

    private static void LinkAll(string from, string to, params string[] except)
    {
        foreach (var part in Directory.GetFileSystemEntries(from).Where(part => !except.Contains(Path.GetFileName(part))))
        {
            File.CreateSymbolicLink(Path.Combine(to, Path.GetFileName(part)), part);
        }
    }

    /// <summary>The place of the copy is the same for all tests, one after the other: the builder remembers what it has read there.</summary>
    public sealed class Desk : IDisposable
    {
        public string Folder { get; } = Directory.CreateTempSubdirectory("sources").FullName;

        public void Dispose() => Directory.Delete(Folder, recursive: true);
    }
}
