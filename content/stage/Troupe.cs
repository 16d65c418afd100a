using System.Numerics;
using ContentPack.Building;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>
/// Everybody and everything on a stage. Does what orders say at the moment for which they are given:
/// <c>kivo left waves</c>, <c>dog runs far-right</c>, <c>gus eats red-apple</c>. content/README.md has all their words.
/// </summary>
internal sealed class Troupe(FilmStock stock, string source)
{
    private const string Night = "night";
    private const string Indoors = "indoors";
    private const string Dance = "dance";

    // Its shore lies before the feet of whoever swims.
    private const string Sea = "sea";
    private const float Shore = 55;
    private const double LongestGestureOfDancers = 2.4;
    private const double FadeSeconds = 1.1;

    // What is so from the beginning, nobody sees coming.
    private const double Beginning = 0.2;

    // A little larger than the stage.
    private const float LandSize = 2700;

    // As much as usual windows have. Rain may fall beside it.
    private const float MostRoom = 1920;

    // For tails, ears and the tip of a nightcap.
    private const float Margin = 30;
    private const double SecondsBetween = 0.22;
    private const float GroupWidth = 1080;

    // Of the room that each of many has: they can be counted. Those called big hide a little of each other instead.
    private const float ShareOfRoom = 0.9f;
    private const float ShareOfBig = 1.3f;
    private const float ShareOfHuge = 1.7f;

    // In two rows there is more room, and those behind look out over the others.
    private const float RowWidth = 900;
    private const float ShareInRows = 1.08f;
    private const float RowHeight = 0.75f;

    // However many they are.
    private const float DropRoom = 64;

    private const float HighestTop = 1050;
    private const float LandmarkWidth = 400;
    private const float LeanDegrees = 6;

    private static readonly Vector2 LandPlace = new(0, -20);

    private readonly List<StageActor> _actors = [];
    private readonly Deeds _deeds = new(stock);
    private readonly SeenAndSaid _proof = new(stock.Things);

    // Where friends came to, and whether they were there from the beginning.
    private readonly Dictionary<string, (Vector2 Place, bool IsHost)> _homes = [];

    /// <summary>Where feet stand, counted from below.</summary>
    public float Ground { get; init; } = Staging.GroundY;

    /// <summary>What friends do when there is nothing else to do.</summary>
    public string Rest { get; init; } = "idle";

    /// <summary>Of friends, where there are many.</summary>
    public float FriendSize { get; init; } = 1;

    public StageCamera Camera { get; } = new();

    /// <summary>What is heard while something is done.</summary>
    public JArray Sounds => _deeds.Sounds;

    /// <summary>Until everybody has done what they were told.</summary>
    public double BusyUntil => _actors.Select(static actor => actor.BusyUntil).DefaultIfEmpty(0).Max();

    public IReadOnlyList<StageActor> Actors => _actors;

    /// <summary>When the last one of a row is there: nobody counts them before.</summary>
    public double CompleteAt { get; private set; }

    /// <summary>What a line says that isn't to be seen at that moment; null when all is well.</summary>
    public string? FindMissing(string text, double at) =>
        _proof.FindMissing(text, [.. _actors.SelectMany(actor => actor.SeenAt(at))], [.. _actors.Where(static actor => actor.IsFriend).Select(static actor => actor.Gesture)]);

    /// <summary>The drawings of all that was on the stage.</summary>
    public IEnumerable<string> Things => _actors.Where(static actor => !actor.IsFriend).Select(static actor => actor.Name.Split('#')[0]).Distinct();

    /// <summary>What nobody's head hides in the course of the film.</summary>
    public Clearing BehindHeads => new(_actors.Where(static actor => actor.IsFriend).SelectMany(static actor => actor.Stands));

    /// <summary>What nothing hides at all.</summary>
    public Clearing BehindAll => new(_actors.Where(static actor => !actor.IsLand).SelectMany(static actor => actor.Stands));

    /// <summary>Where the script wants the landmark of the land: nowhere if it is empty. Null where it is left to the ground.</summary>
    public Stretch? Landmark { get; private set; }

    /// <summary>The width in which everybody stands: windows of every shape show it.</summary>
    public int Room => (int)MathF.Min(MostRoom, 2 * (Margin + _actors.Where(static actor => !actor.IsLand).Select(static actor => actor.Reach).DefaultIfEmpty(0).Max()));

    /// <param name="order">Who does what.</param>
    /// <param name="at">In seconds.</param>
    /// <param name="isFirst">The film begins with it: who is named, is there already.</param>
    /// <returns>The friend who has chosen a gesture, if one has.</returns>
    public string? Direct(string order, double at, bool isFirst)
    {
        var words = order.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        switch (words)
        {
            case ["near", var name]:
                Camera.Near(Find(name, order), _actors.Where(static actor => !actor.IsGone && !actor.IsLand), at);
                return null;
            case ["far"]:
                Camera.Far(at);
                return null;
            case ["tidy"]:
                Tidy(at);
                return null;
            case ["hear", var sound]:
                _deeds.Hear(sound, at);
                return null;
            case [var name, "called", var other]:
                Find(name, order).Called = other;
                return null;
            case ["landmark", "goes"]:
                Landmark = default(Stretch);
                return null;
            case ["landmark", var place]:
                var middle = StagePlaces.Find([place], new(float.NaN), Ground, other => Find(other, order)).X;
                Landmark = float.IsNaN(middle)
                    ? throw Mistake(order, "it can stand at a place, as in \"landmark half-left\", or be left out with \"landmark goes\"")
                    : new(middle - (LandmarkWidth / 2), middle + (LandmarkWidth / 2));
                return null;
            case [Night or Indoors, ..]:
                Cover(words[0], at, goes: words[^1] == "goes");
                return null;
        }

        if (words[0].Split('*') is [var one, var count])
        {
            DirectGroup(one, count, words[1..], at, isFirst, order);
            return null;
        }

        return Direct(words, at, isFirst, order);
    }

    public StageActor? TryFind(string name) =>
        _actors.Find(known => known.Name == name && !known.IsGone) ?? _actors.Find(known => known.Look?.Name == name && !known.IsGone);

    /// <summary>Guests pass behind the friends who were there before.</summary>
    public IEnumerable<JObject> Write() => _actors.OrderBy(static actor => actor.Layer).ThenBy(actor => actor.IsFriend && _homes[actor.Name].IsHost).SelectMany(static actor => actor.Write());

    /// <summary>However large it is, all of it is to be seen, also while it flies.</summary>
    private static Vector2 BelowEdge(Vector2 place, StageActor actor) => place with { Y = MathF.Min(place.Y, HighestTop - actor.Height) };

    private static bool Any(string[] words, string word) => Array.IndexOf(words, word) > 0;

    private SourceException Mistake(string order, string rule) => new(source, $"the film with \"{order}\"", rule);

    private StageActor Find(string name, string order) =>
        TryFind(name) ?? throw Mistake(order, $"{name} isn't on the stage then");

    /// <summary>
    /// Several of a kind, one after the other: <c>crab*3 middle</c>. Later <c>crab* hops</c> speaks to all of them.
    /// <c>crab*3/5</c> leaves room for two more, and <c>crab*4/5</c> then lets the fourth one come.
    /// </summary>
    private void DirectGroup(string one, string count, string[] words, double at, bool isFirst, string order)
    {
        if (count.Length == 0)
        {
            var known = _actors.FindAll(actor => actor.Look?.Name == one && !actor.IsGone);
            for (var i = 0; i < known.Count; i++)
            {
                Direct([known[i].Name, .. words], at + (i * SecondsBetween / 2), isFirst: false, order);
            }

            return;
        }

        var counts = count.Split('/');
        if (!int.TryParse(counts[0], System.Globalization.CultureInfo.InvariantCulture, out var number) || !int.TryParse(counts[^1], System.Globalization.CultureInfo.InvariantCulture, out var places) || number < 2 || places < number)
        {
            throw Mistake(order, "behind the star stands how many there are, as in \"crab*3\"");
        }

        var hasRows = words.Contains("rows");
        var inRow = hasRows ? (places + 1) / 2 : places;
        var width = hasRows ? RowWidth : GroupWidth;
        var rains = words.Contains("rains");
        var room = rains ? DropRoom : width / inRow;
        var size = StagePlaces.ThingSize * (StagePlaces.SizeOf(words) ?? 1);
        var distance = MathF.Min(size * 0.95f, room);
        if (size > 2 * StagePlaces.ThingSize)
        {
            // Huge ones stand behind each other, each with its head before the next.
            room *= ShareOfHuge;
            distance = (width - (hasRows ? room : room * ShareOfHuge)) / (inRow - 1);
        }

        // Those who stand in the row already stay as they are.
        var first = counts.Length > 1 ? Enumerable.Range(1, number).TakeWhile(i => TryFind($"{one}#{i}") is not null).Count() : 0;
        for (var i = first; i < number; i++)
        {
            Direct([$"{one}#{i + 1}", .. words], at + (isFirst || rains ? 0 : (i - first) * SecondsBetween), isFirst, order, PlaceOf(i), room);
        }

        CompleteAt = rains || first == number ? CompleteAt : _actors.Where(actor => actor.Look?.Name == one).Max(static actor => actor.ThereAt);

        // The back row comes first, and stands between those of the front row.
        Vector2 PlaceOf(int i)
        {
            var isBehind = i < places - inRow;
            var (column, count) = isBehind ? (i, places - inRow) : (i - (places - inRow), inRow);
            return new((column - ((count - 1) / 2f) + (!hasRows ? 0 : isBehind ? 0.2f : -0.2f)) * distance, isBehind ? MathF.Min(size, room * ShareInRows) * RowHeight : 0);
        }
    }

    private string? Direct(string[] words, double at, bool isFirst, string order, Vector2 beside = default, float? room = null)
    {
        var actor = TryFind(words[0]) ?? TakeOff(words[0], at);
        var isNew = actor is null;
        actor ??= Enter(words, at, order, beside, room);
        if (Deeds.IsDeed(actor, words))
        {
            if (words[1] == "becomes")
            {
                _deeds.Become(actor, stock.LookOf(words[2], null, 0, source, $"the film with \"{order}\""), at);
                return actor.Name;
            }

            var known = TryFind(words[2]) ?? TakeOff(words[2], at);
            _deeds.Do(actor, words[1], known ?? Enter(words[2..], at, order, default, null), known is null && !isFirst, words[3..], at, name => Find(name, order));
            return actor.Name;
        }

        var gait = Array.Find(words, Gait.IsOne);
        var comes = Any(words, "comes");
        if (isNew && comes)
        {
            var place = actor.Place;
            var outside = StagePlaces.Outside + (actor.IsFriend ? 0 : actor.Height / 2);
            actor.WaitAt(place with { X = place.X - beside.X < 0 ? -outside : outside });
            actor.LooksLeft = place.X - beside.X >= 0;
            Gait.Go(actor, at, place, gait ?? (actor.IsFriend ? null : "walks"));
        }
        else if (!isNew && Any(words, "pops"))
        {
            // It has been there all the time, and is spoken of again.
            actor.Grow(at, 0.08, 1, 0.8f);
            actor.Grow(at + 0.08, 0.3, 0.8f, 1, Ease.BackOut);
        }
        else if (Any(words, "pops") || (isNew && !actor.IsFriend && !isFirst && !Any(words, "falls") && !Any(words, "rains")))
        {
            actor.Grow(0, 0, 0, 0);
            actor.Grow(at, 0.4, 0, 1, Ease.BackOut);
            _deeds.Hear("sound_bubble_pop", at);
        }

        var goes = isNew ? comes : Move(actor, words, at, gait, order);
        var acts = false;
        for (var i = 1; i < words.Length; i++)
        {
            if (StagePlaces.IsWay(words[i]))
            {
                i++;
            }
            else if (words[i] != gait || !(goes || Any(words, "leaves")))
            {
                acts |= Follow(actor, words[i], isNew && comes ? actor.BusyUntil : at, isNew, gait, order);
            }
        }

        return acts ? actor.Name : null;
    }

    private StageActor Enter(string[] words, double at, string order, Vector2 beside, float? room)
    {
        var name = words[0].Split('#')[0];
        var size = StagePlaces.SizeOf(words) ?? 1;
        var place = StagePlaces.Find(words, new(float.NaN, Any(words, "flies") && !Any(words, "comes") ? StagePlaces.SkyHeight : Ground), Ground, other => Find(other, order));
        place.X = float.IsNaN(place.X) ? beside != default ? 0 : StagePlaces.FindFree(_actors) : place.X;
        place += beside;
        place.Y -= name.Split('-')[0] == Sea ? Shore : 0;
        var person = stock.PersonScaleOf(name);
        var isFriend = StageActor.IsFriendsName(name) || person is not null;
        var look = isFriend ? null : stock.LookOf(name, Array.Find(words[1..], StageLook.IsColor), 0, source, $"the film with \"{order}\"");
        room ??= StagePlaces.RoomIn(words);
        var share = Any(words, "rains") ? 1 : Any(words, "rows") ? ShareInRows : size > 2 ? ShareOfHuge : size > 1 ? ShareOfBig : ShareOfRoom;
        var most = room * share / StagePlaces.ThingSize ?? float.MaxValue;
        var actor = new StageActor(words[0], look, place, isFriend ? MathF.Min(size * FriendSize, most) : MathF.Min(StagePlaces.SizeOf(name, size), most * StagePlaces.ThingSize))
        {
            LooksLeft = look?.LooksLeft ?? place.X > 0,
            PersonScale = person ?? 1,
            Beside = beside,
            Rest = Rest,
            StepsAhead = isFriend && Rest == Dance ? 2 * _homes.Count : 0,
            Ground = Any(words, "long") ? null : Ground + beside.Y, // Its drawing has a shadow of its own, if any.
            IsHost = at == 0,
            Layer = Any(words, "back") ? -1 : Any(words, "front") ? 2 : isFriend ? 1 : 0,
        };
        if (Any(words, "high"))
        {
            actor.WaitAt(BelowEdge(place, actor));
        }

        _actors.Add(actor);
        Hang(actor, words, order);
        if (isFriend)
        {
            actor.DoNothing(0);
            _homes.TryAdd(words[0], (place, at == 0));
        }

        return actor;
    }

    /// <summary>What is on something, in it or over it, goes with it.</summary>
    private void Hang(StageActor actor, string[] words, string order)
    {
        if (Array.FindIndex(words, static word => word is "on" or "in" or "over") is var way && way > 0)
        {
            Find(words[way + 1], order).Take(actor);
            actor.ComeForward();
        }
    }

    /// <summary>What a friend has worn is on the stage again, where it was.</summary>
    private StageActor? TakeOff(string name, double at)
    {
        if (_actors.Find(friend => friend.IsFriend && friend.TakeOff(at, name)) is not { } friend)
        {
            return null;
        }

        var look = stock.LookOf(name, null, 0, source, name);
        var thing = new StageActor(name, look, friend.MouthPlace, StagePlaces.ThingSize * 0.8f) { LooksLeft = look.LooksLeft, Ground = Ground, Layer = 2 };
        thing.Grow(0, 0, 0, 0);
        thing.Grow(at, 0, 0, 1);
        _actors.Add(thing);
        return thing;
    }

    /// <summary>To another place on the stage, which may be in the air, to another size or color. True if it goes somewhere.</summary>
    private bool Move(StageActor actor, string[] words, double at, string? gait, string order)
    {
        if (StagePlaces.SizeOf(words) is { } size)
        {
            actor.ChangeSize(at, actor.IsFriend ? size * FriendSize : StagePlaces.SizeOf(actor.Look!.Name, size)) /* Things have one. */;
        }

        if (!actor.IsFriend && Array.Find(words[1..], StageLook.IsColor) is { } color)
        {
            // With a puff: it is seen that it was painted.
            actor.ChangeLook(at + 0.15, stock.LookOf(actor.Look!.Name, color, 0, source, order)); // Things have one.
            actor.Grow(at, 0.15, 1, 0.86f);
            actor.Grow(at + 0.15, 0.35, 0.86f, 1, Ease.BackOut);
            _deeds.Hear("sound_bubble_pop", at + 0.1);
        }

        var place = StagePlaces.Find(words, actor.Place - actor.Beside, Ground, other => Find(other, order)) + actor.Beside;
        place = Any(words, "high") ? BelowEdge(place, actor) : place;
        if (Vector2.Distance(place, actor.Place) < 1)
        {
            return false;
        }

        // Whoever carried it goes on alone.
        _actors.ForEach(other => other.Lose(actor));
        if (actor.IsFriend || gait is not (null or "rolls"))
        {
            actor.LookLeft(at, place.X < actor.Place.X);
        }

        Gait.Go(actor, at, place, gait);
        if (actor.IsFriend)
        {
            actor.LookLeft(actor.BusyUntil, place.X > 0);
        }

        Hang(actor, words, order);
        return true;
    }

    /// <summary>True for a gesture of a friend.</summary>
    private bool Follow(StageActor actor, string word, double at, bool isNew, string? gait, string order)
    {
        if (StagePlaces.IsKnown(word) || (!actor.IsFriend && StageLook.IsColor(word)))
        {
            return false;
        }

        switch (word)
        {
            case "comes" or "pops" or "front" or "back" or "rows":
                return false;
            case "falls":
                var ground = actor.Place with { Y = Ground };
                actor.MoveTo(isNew ? 0 : at, 0, isNew ? ground with { Y = StagePlaces.Sky } : actor.Place);
                actor.MoveTo(at, 0.8, ground, Ease.BounceOut);
                _deeds.Hear("sound_place", at + 0.3);
                return false;
            case "rains":
                _deeds.Rain(actor, at, _actors.Select(static other => other.Shelter).FirstOrDefault(static shelter => shelter is not null));
                return false;
            case "leaves":
                var left = actor.Place.X < 0;
                actor.LookLeft(at, left);
                Gait.Go(actor, at, actor.Place with { X = (left ? -1 : 1) * (StagePlaces.Outside + (actor.IsFriend ? 0 : actor.Height / 2)) }, gait ?? (actor.IsFriend ? null : "walks"));
                return false;
            case "rises":
                actor.MoveTo(at, 1.5, actor.Place with { Y = StagePlaces.Sky }, Ease.QuadIn);
                return false;
            case "goes":
                actor.Grow(at, 0.3, 1, 0, Ease.QuadIn);
                return false;
            case "turns":
                actor.LookLeft(at, !actor.LooksLeft);
                return false;
            case "leans":
                actor.Turn(at, (0, 0), (0.5, actor.LooksLeft ? LeanDegrees : -LeanDegrees));
                return false;
            default:
                if (actor.IsFriend)
                {
                    return Gesture(actor, word, at, order);
                }

                return Deeds.Jiggle(actor, at, word) ? false : throw Mistake(order, $"nobody knows what \"{word}\" means here; content/README.md has all places, and all that things do");
        }
    }

    private bool Gesture(StageActor actor, string word, double at, string order)
    {
        var clip = stock.ClipOf(actor.Name, word) ??
                   throw Mistake(order, $"{actor.Name} can't do that; docs/skeletons.md names all gestures, content/README.md all places");
        actor.Do(at, clip.Name, clip.Seconds, clip.Loops);
        if (Rest == Dance && clip.Loops && clip.Name != "sleep")
        {
            actor.DoNothing(at + LongestGestureOfDancers);
        }

        return true;
    }

    /// <summary>For another scene: things go, guests leave, and the hosts are back where they were in the beginning.</summary>
    private void Tidy(double at)
    {
        Camera.Far(at);
        foreach (var actor in _actors.FindAll(static actor => !actor.IsGone))
        {
            if (actor.IsGone)
            {
                continue; // With what it stood on.
            }

            if (!actor.IsFriend)
            {
                // Once it is night, it stays so.
                if (!actor.IsLand && !actor.IsHost)
                {
                    actor.Grow(at, 0.25, 1, 0, Ease.QuadIn);
                }

                continue;
            }

            actor.TakeOffAll(at);
            if (_homes[actor.Name] is (var home, true))
            {
                actor.DoNothing(at);
                if (Vector2.Distance(home, actor.Place) > 1)
                {
                    actor.LookLeft(at, home.X < actor.Place.X);
                    Gait.Go(actor, at, home, "runs");
                    actor.LookLeft(actor.BusyUntil, home.X > 0);
                }
            }
            else if (MathF.Abs(actor.Place.X) < StagePlaces.Outside)
            {
                Direct([actor.Name, "leaves", "runs"], at, isFirst: false, "tidy");
                if (!StageActor.IsFriendsName(actor.Name))
                {
                    // Whoever comes again comes anew.
                    actor.Grow(actor.BusyUntil, 0, 1, 0);
                }
            }
        }
    }

    /// <summary>Behind everybody the land becomes another one, and comes back: it grows dark, or is a room.</summary>
    private void Cover(string name, double at, bool goes)
    {
        var cover = TryFind(name);
        if (goes)
        {
            cover?.Fade(at, FadeSeconds, 1, 0);
        }
        else if (cover is null)
        {
            cover = new StageActor(name, stock.LookOf(name, null, 0, source, name), LandPlace, LandSize) { LooksLeft = true, Layer = -2, IsLand = true };
            _actors.Add(cover);
            if (at > Beginning)
            {
                cover.Fade(at, FadeSeconds, 0, 1);
            }
        }
    }
}
