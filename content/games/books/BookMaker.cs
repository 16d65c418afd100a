using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Lessons;
using ContentPack.Speech;
using ContentPack.Stage;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace ContentPack.Games.Books;

/// <summary>
/// Makes a picture book. The world has its text, books/ its pictures; the recordings tell when each word is said. Nobody writes
/// down a time.
/// </summary>
public sealed class BookMaker : IGameMaker
{
    private const string TheEnd = "The end.";
    private const int MostSecondsToWait = 10;

    public string Kind => "BOOK";

    public string Icon => "open-book";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var world = game.Read<World>();
        var file = $"books/{world.Id}.yaml";
        if (world.Book is not { } book)
        {
            throw game.Mistake($"the world \"{world.Id}\" has no book");
        }

        if (!File.Exists(course.Sources.PathOf(file)))
        {
            return [];
        }

        var entry = course.Read<BookEntry>(file);
        if (entry.Pages.Count != book.Pages.Count)
        {
            throw new SourceException($"content/{file}", "pages", $"there are {entry.Pages.Count} pictures for the {book.Pages.Count} texts of the book");
        }

        return new Making(game, course, book, entry, file).Make();
    }

    /// <summary>One book while it is made.</summary>
    private sealed class Making(Game game, Course course, Book book, BookEntry entry, string file)
    {
        private readonly string _folder = $"content/books/{game.Number}";
        private readonly List<Product> _products = [];
        private readonly SKTypeface _reading = Letters.Read(course.Sources.Packages, "andika", "latin");
        private readonly SKTypeface _title = Letters.Read(course.Sources.Packages, "baloo-2", "latin");

        public IReadOnlyList<Product> Make()
        {
            var cover = Read(entry.Cover, pages: 1);
            var spreads = entry.Pages.Select(page => Read(page, pages: 2)).ToArray();
            CheckWhatIsSeen(spreads);
            CheckCover(cover, spreads);
            var voices = book.Pages.Zip(spreads, (page, spread) => VoiceOf(page, PageVoice.Lead + spread.SecondsToWait)).ToArray();
            var (front, back) = (VoiceOf(book.Title, lead: 0.2), VoiceOf(TheEnd, PageVoice.Lead));
            AddCovers(cover, front, back);
            var texts = PageText.SetBook(book.Pages, _reading);
            for (var i = 0; i < spreads.Length; i++)
            {
                AddSpread(i + 1, spreads[i], texts[i], voices[i]);
            }

            // Every voice has to be known before the first file is written.
            var things = spreads.SelectMany(static spread => spread.Props).Where(static prop => prop.Voice is not null)
                .ToDictionary(static prop => prop, prop => game.Voices.PlaceOf(prop.Voice!.Value.Text, prop.Voice.Value.Speaker)); // Chosen above.
            var spoken = voices.Prepend(front).Select(static voice => voice.Recipe);
            string[] parts = [.. spreads.Select(static spread => spread.Recipe), .. book.Pages, .. spoken, .. things.Values];
            _products.Add(ActivityFile.Write(game.Number, "BOOK", book.Title, string.Concat(parts), () =>
            {
                var script = new BookScript(book.Title, $"/{_folder}") { VoiceOf = prop => things.GetValueOrDefault(prop, ""), Mistake = Mistake };
                script.AddFront(front);
                for (var i = 0; i < spreads.Length; i++)
                {
                    script.AddSpread(i + 1, spreads[i], texts[i], voices[i]);
                }

                script.AddBack();
                return new LpBook.GetBookContentResponse
                {
                    ActivityScoring = ActivityFile.Scoring,
                    Game = new() { HasAudio = true, BookType = "picture_book", BookContent = script.Finish() },
                };
            }));
            AddManifest([front, .. voices, back], things);
            _products.Add(Thumbnail.Of(game.Number, course.Sources.Emoji.DrawingOf(book.Cover.Picture, $"content/{file}", "cover")));
            return _products;
        }

        /// <summary>What can be said after a tap, with its version: the game keeps it until that has changed.</summary>
        private void AddManifest(PageVoice[] pages, IReadOnlyDictionary<PropDrawing, string> things)
        {
            string[] names = ["front", .. Enumerable.Range(1, pages.Length - 2).Select(static number => $"{number}"), "back"];
            var versions = new SortedDictionary<string, string>(StringComparer.Ordinal);
            foreach (var (name, page) in names.Zip(pages))
            {
                versions[$"/{_folder}/{name}.ogg"] = page.Version;
            }

            foreach (var (thing, place) in things)
            {
                var (speaker, line) = thing.Voice!.Value; // Only those that speak are among them.
                versions[place] = new PageVoice(course.Speech.FileOf(speaker, line), line, lead: 0).Version;
            }

            _products.Add(Product.Text($"{_folder}/manifest.json", $"{new JObject
            {
                ["assets"] = new JObject(versions.Keys.Select(static place => new JProperty(place, place))),
                ["crc"] = new JObject(versions.Select(static file => new JProperty(file.Key, file.Value))),
            }}"));
        }

        private SpreadPicture Read(IReadOnlyDictionary<string, IReadOnlyList<Prop>> picture, int pages)
        {
            if (picture.Count != 1)
            {
                throw Mistake("pages", "a picture has one place, with its things below: \"- garden: |\"");
            }

            var (place, props) = picture.First();
            var things = PropDrawing.ReadAll(props, course, Mistake);
            foreach (var thing in things)
            {
                CheckIsSeen(thing, pages);
            }

            return new SpreadPicture(course, place, things, pages);
        }

        /// <summary>A digit too many puts a thing beside the page, or has the voice wait for a minute.</summary>
        private void CheckIsSeen(PropDrawing thing, int pages)
        {
            // Something large may look in from the side.
            var page = new SKRectI(0, 0, SpreadPicture.PageWidth * pages, SpreadPicture.PageHeight);
            if (!page.Contains((int)thing.Foot.X, (int)thing.Foot.Y) && !page.IntersectsWith(thing.FindBounds()))
            {
                throw Mistake(thing.Names[0], $"nobody sees it at {thing.Foot.X} {thing.Foot.Y}: the picture is {page.Width} wide and {page.Height} high");
            }

            if (thing.From > MostSecondsToWait)
            {
                throw Mistake(thing.Names[0], $"it comes after {thing.From} seconds, and the voice waits for it; let it come within {MostSecondsToWait}");
            }
        }

        /// <summary>"This is a cow" isn't read below a duck.</summary>
        private void CheckWhatIsSeen(IEnumerable<SpreadPicture> spreads)
        {
            var proof = new SeenAndSaid(course.Films.Things);
            foreach (var (text, spread) in book.Pages.Zip(spreads))
            {
                var seen = spread.Props.Select(static prop => prop.Seen).Append(spread.Place).Select(static name => new SeenAndSaid.Sight(name));
                if (proof.FindMissing(text, [.. seen], [.. spread.Props.Select(static prop => prop.Friend?.Gesture).OfType<string>()]) is [var missing, ..])
                {
                    const string WayOut =
                        "Show what is said; where it is right that nobody sees it, write \"unseen\" and its name behind the thing that tells why";
                    throw Mistake($"\"{text}\"", $"this is read, but {missing.What}. {WayOut}");
                }
            }
        }

        /// <summary>It shows what the book tells of.</summary>
        private void CheckCover(SpreadPicture cover, SpreadPicture[] spreads)
        {
            var met = spreads.SelectMany(static spread => spread.Props).SelectMany(static prop => prop.Names).ToHashSet();
            var shown = cover.Props.SelectMany(static prop => prop.Names).Distinct().ToArray();
            if (!shown.Any(met.Contains))
            {
                throw Mistake("cover", "it shows nothing that is on the pages, so it seems to be that of another book; let it show what the book tells of");
            }

            var strangers = shown.Except(met).ToArray();
            if (strangers.Length > shown.Length / 2 || (strangers.Length > 0 && !spreads.Any(spread => spread.Place == cover.Place)))
            {
                course.Doubts.Add(Mistake("cover", $"is it that of this book? No page shows {string.Join(" or ", strangers)}"));
            }

            if (!book.Pages.Any(book.Cover.IsNamedIn))
            {
                throw new SourceException($"content/worlds/{game.Read<World>().Id}.yaml", "book, cover", $"the book never speaks of \"{book.Cover.Text}\"");
            }
        }

        private SourceException Mistake(string thing, string rule) => new($"content/{file}", thing, rule);

        private PageVoice VoiceOf(string text, double lead) => new(course.Speech.FileOf(Recordings.Narrator, text), text, lead);

        private void AddCovers(SpreadPicture cover, PageVoice front, PageVoice back)
        {
            AddPicture("front.png", $"{cover.Recipe} {book.Title}", () => cover.DrawGround(0, canvas => CoverPrint.DrawTitle(canvas, book.Title, _title)));
            var emoji = course.Sources.Emoji.DrawingOf(book.Cover.Picture, $"content/{file}", "cover");
            AddPicture("back.png", emoji, () => CoverPrint.DrawBack(emoji, _title));
            _products.Add(front.Write($"{_folder}/front.ogg"));
            _products.Add(back.Write($"{_folder}/back.ogg"));
        }

        private void AddSpread(int number, SpreadPicture picture, PageText[] texts, PageVoice voice)
        {
            _products.Add(voice.Write($"{_folder}/{number}.ogg"));
            for (var page = 0; page < texts.Length; page++)
            {
                var (side, text) = (page, texts[page]);
                var name = $"{number}-{(side == 0 ? "left" : "right")}";
                AddPicture($"{name}.png", picture.Recipe, () => picture.DrawGround(side));
                if (text.Place is { IsEmpty: false } place)
                {
                    AddPicture($"{name}-text.png", $"{place} {string.Join(' ', text.Words)}", () => Raster.Draw(place.Width, place.Height, canvas =>
                    {
                        canvas.Translate(-place.Left, -place.Top);
                        canvas.Scale(PageText.Pixels);
                        text.Draw(canvas);
                    }));
                }
            }

            for (var i = 0; i < picture.Count; i++)
            {
                var thing = i;
                AddPicture($"{number}-thing{thing}.png", picture.Recipe, () => picture.DrawThing(thing));
            }
        }

        private void AddPicture(string name, string recipe, Func<byte[]> draw) => _products.Add(new Product($"{_folder}/{name}", recipe, draw));
    }
}
