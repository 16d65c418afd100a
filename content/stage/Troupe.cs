using System.Globalization;
using System.Numerics;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>
/// Everybody and everything on a stage. Does what orders say at the moment for which they are given:
/// <c>kivo left waves</c>, <c>dog runs far-right</c>, <c>gus eats red-apple</c>. content/README.md has all their words.
/// </summary>
internal sealed class Troupe
{
    private const string Night = "night";
    private const string Indoors = "indoors";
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
    private const float LandmarkWidth = 400;

    private static readonly Vector2 LandPlace = new(0, -20);

    private readonly List<StageActor> _actors = [];
    private readonly FilmStock _stock;
    private readonly string _source;
    private readonly Casting _casting;
    private readonly Deeds _deeds;
    private readonly Acts _acts;
    private readonly SeenAndSaid _proof;

    // Where friends came to, and whether they were there from the beginning.
    private readonly Dictionary<string, (Vector2 Place, bool IsHost)> _homes = [];

    /// <param name="source">The file that has the scripts, as mistakes name it.</param>
    public Troupe(FilmStock stock, string source)
    {
        (_stock, _source) = (stock, source);
        _deeds = new(stock);
        _casting = new(stock, _deeds, this);
        _acts = new(stock, _deeds, this);
        _proof = new(stock.Things);
    }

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

    /// <summary>The drawings of all that was on the stage.</summary>
    public IEnumerable<string> Things => _actors.Where(static actor => !actor.IsFriend).Select(static actor => actor.Name.Split('#')[0]).Distinct();

    /// <summary>What nobody's head hides in the course of the film.</summary>
    public Clearing BehindHeads => new(_actors.Where(static actor => actor.IsFriend).SelectMany(static actor => actor.Stands));

    /// <summary>What nothing hides at all.</summary>
    public Clearing BehindAll => new(_actors.Where(static actor => !actor.IsLand).SelectMany(static actor => actor.Stands));

    /// <summary>Where the script wants the landmark of the land: nowhere if it is empty. Null where it is left to the ground.</summary>
    public Stretch? Landmark { get; private set; }

    /// <summary>The width in which everybody stands: windows of every shape show it.</summary>
    public int Room
    {
        get
        {
            var farthest = _actors.Where(static actor => !actor.IsLand).Select(static actor => actor.Reach).DefaultIfEmpty(0).Max();
            return (int)MathF.Min(MostRoom, 2 * (Margin + farthest));
        }
    }

    /// <param name="text">Who does what.</param>
    /// <param name="at">In seconds.</param>
    /// <param name="isFirst">The film begins with it: who is named, is there already.</param>
    /// <returns>The friend who has chosen a gesture, if one has.</returns>
    public string? Direct(string text, double at, bool isFirst)
    {
        var order = new Order(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), at, isFirst, _source, text);
        switch (order.Words)
        {
            case ["near", var name]:
                Camera.Near(Find(name, order), _actors.Where(static actor => !actor.IsGone && !actor.IsLand), at);
                return null;
            case ["far"]:
                Camera.Far(at);
                return null;
            case ["tidy"]:
                Tidy(order);
                return null;
            case ["hear", var sound]:
                _deeds.Hear(sound, at);
                return null;
            case [var name, "called", var other]:
                Find(name, order).Called = other;
                return null;
            case ["landmark", var place]:
                Landmark = place == "goes" ? default(Stretch) : FindLandmark(place, order);
                return null;
            case [Night or Indoors, ..]:
                Cover(order);
                return null;
        }

        switch (order.Name.Split('*'))
        {
            case [var kind, ""]:
                DirectAll(kind, order);
                return null;
            case [var kind, var count]:
                Gather(kind, count, order);
                return null;
            default:
                return Direct(order);
        }
    }

    public StageActor? TryFind(string name) =>
        _actors.Find(known => known.Name == name && !known.IsGone) ?? _actors.Find(known => known.Look?.Name == name && !known.IsGone);

    public StageActor Find(string name, Order order) => TryFind(name) ?? throw order.Mistake($"{name} isn't on the stage then");

    /// <summary>What a line says that isn't to be seen at that moment.</summary>
    public IReadOnlyList<SeenAndSaid.Missing> FindMissing(string text, double at)
    {
        var gestures = _actors.Where(static actor => actor.IsFriend).Select(static actor => actor.Gesture);
        return _proof.FindMissing(text, [.. _actors.SelectMany(actor => actor.SeenAt(at))], [.. gestures]);
    }

    /// <summary>Guests pass behind the friends who were there before.</summary>
    public IEnumerable<JObject> Write() => _actors
        .OrderBy(static actor => actor.Layer).ThenBy(actor => actor.IsFriend && _homes[actor.Name].IsHost)
        .SelectMany(static actor => actor.Write());

    private Stretch FindLandmark(string place, Order order)
    {
        var middle = StagePlaces.Find([place], new(float.NaN), Ground, name => Find(name, order)).X;
        return float.IsNaN(middle)
            ? throw order.Mistake("it can stand at a place, as in \"landmark half-left\", or be left out with \"landmark goes\"")
            : new(middle - (LandmarkWidth / 2), middle + (LandmarkWidth / 2));
    }

    /// <summary>All of a kind do the same, one after the other: <c>crab* hops</c>.</summary>
    private void DirectAll(string kind, Order order)
    {
        foreach (var (number, actor) in _actors.FindAll(actor => actor.Look?.Name == kind && !actor.IsGone).Index())
        {
            Direct(order.For(actor.Name) with { At = order.At + (number * SecondsBetween / 2), IsFirst = false });
        }
    }

    /// <summary>
    /// Several of a kind come, one after the other: <c>crab*3 middle</c>. <c>crab*3/5</c> leaves room for two more, and
    /// <c>crab*4/5</c> then lets the fourth one come.
    /// </summary>
    private void Gather(string kind, string count, Order order)
    {
        var counts = count.Split('/');
        if (!int.TryParse(counts[0], CultureInfo.InvariantCulture, out var number) || number < 2 ||
            !int.TryParse(counts[^1], CultureInfo.InvariantCulture, out var places) || places < number)
        {
            throw order.Mistake("behind the star stands how many there are, as in \"crab*3\"");
        }

        // Those who stand in the row already stay as they are.
        var first = counts.Length > 1 ? Enumerable.Range(1, number).TakeWhile(i => TryFind($"{kind}#{i}") is not null).Count() : 0;
        var crowd = new Crowd(order, places);
        var rains = order.Says("rains");
        var pause = order.IsFirst || rains ? 0 : SecondsBetween;
        for (var i = first; i < number; i++)
        {
            Direct(order.For($"{kind}#{i + 1}") with { At = order.At + ((i - first) * pause) }, crowd.PlaceOf(i), crowd.Room);
        }

        if (!rains && first < number)
        {
            CompleteAt = _actors.Where(actor => actor.Look?.Name == kind).Max(static actor => actor.ThereAt);
        }
    }

    /// <param name="beside">Where it stands in its crowd, from the middle of that.</param>
    /// <param name="room">That it has there.</param>
    private string? Direct(Order order, Vector2 beside = default, float? room = null)
    {
        var known = TryFind(order.Name) ?? TakeOff(order.Name, order.At);
        var actor = known ?? Enter(order, beside, room);
        if (Deeds.IsDeed(actor, order.Words))
        {
            DoDeed(actor, order);
            return actor.Name;
        }

        var isNew = known is null;
        var goes = isNew ? _casting.Appear(actor, order) : Move(actor, order);
        // In "dog runs left" the second word tells how it goes there. In "dog runs" it is all that it does.
        var gait = goes || order.Says("leaves") ? order.Gait : null;
        var hasGesture = false;
        foreach (var word in order.Acts.Where(word => word != gait))
        {
            hasGesture |= _acts.Do(actor, word, isNew && goes ? actor.BusyUntil : order.At, isNew, order);
        }

        return hasGesture ? actor.Name : null;
    }

    /// <summary>With something or somebody else, who may come only now: <c>gus eats red-apple</c>.</summary>
    private void DoDeed(StageActor actor, Order order)
    {
        var (deed, name) = (order.Words[1], order.Words[2]);
        if (deed == "becomes")
        {
            _deeds.Become(actor, _stock.LookOf(name, null, 0, _source, order.Entry), order.At);
            return;
        }

        var known = TryFind(name) ?? TakeOff(name, order.At);
        var other = known ?? Enter(order with { Words = order.Words[2..] });
        _deeds.Do(actor, deed, other, known is null && !order.IsFirst, order.Words[3..], order.At, name => Find(name, order));
    }

    private StageActor Enter(Order order, Vector2 beside = default, float? room = null)
    {
        var actor = _casting.Cast(order, beside, room, friends: _homes.Count);
        _actors.Add(actor);
        Hang(actor, order);
        if (actor.IsFriend)
        {
            actor.DoNothing(0);
            _homes.TryAdd(actor.Name, (actor.Place, actor.IsHost));
        }

        return actor;
    }

    /// <summary>What is on something, in it or over it, goes with it.</summary>
    private void Hang(StageActor actor, Order order)
    {
        var way = Array.FindIndex(order.Words, static word => word is "on" or "in" or "over");
        if (way > 0)
        {
            Find(order.Words[way + 1], order).Take(actor);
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

        var look = _stock.LookOf(name, null, 0, _source, name);
        var thing = new StageActor(name, look, friend.MouthPlace, StagePlaces.ThingSize * 0.8f) { LooksLeft = look.LooksLeft, Ground = Ground, Layer = 2 };
        thing.Grow(0, 0, 0, 0);
        thing.Grow(at, 0, 0, 1);
        _actors.Add(thing);
        return thing;
    }

    /// <summary>To another size, color or place, which may be in the air.</summary>
    /// <returns>Whether it goes somewhere.</returns>
    private bool Move(StageActor actor, Order order)
    {
        var at = order.At;
        if (order.Says("pops"))
        {
            // It has been there all the time, and is spoken of again.
            actor.Grow(at, 0.08, 1, 0.8f);
            actor.Grow(at + 0.08, 0.3, 0.8f, 1, Ease.BackOut);
        }

        if (StagePlaces.SizeOf(order.Words) is { } size)
        {
            actor.ChangeSize(at, actor.Look is { } look ? StagePlaces.SizeOf(look.Name, size) : size * FriendSize);
        }

        if (actor.Look is { } old && order.Color is { } color)
        {
            _deeds.Paint(actor, _stock.LookOf(old.Name, color, 0, _source, order.Entry), at);
        }

        var place = StagePlaces.Find(order.Words, actor.Place - actor.Beside, Ground, name => Find(name, order)) + actor.Beside;
        place = order.Says("high") ? StagePlaces.BelowEdge(place, actor) : place;
        if (Vector2.Distance(place, actor.Place) < 1)
        {
            return false;
        }

        // Whoever carried it goes on alone.
        _actors.ForEach(other => other.Lose(actor));
        Gait.ChangePlace(actor, at, place, order.Gait);
        Hang(actor, order);
        return true;
    }

    /// <summary>For another scene: things go, guests leave, and the hosts are back where they were in the beginning.</summary>
    private void Tidy(Order order)
    {
        Camera.Far(order.At);
        foreach (var actor in _actors.ToArray())
        {
            if (actor.IsGone)
            {
                continue; // For long, or with what it stood on just now.
            }

            if (!actor.IsFriend)
            {
                // Once it is night, it stays so.
                if (!actor.IsLand && !actor.IsHost)
                {
                    actor.Grow(order.At, 0.25, 1, 0, Ease.QuadIn);
                }

                continue;
            }

            actor.TakeOffAll(order.At);
            var (home, isHost) = _homes[actor.Name];
            if (isHost)
            {
                actor.DoNothing(order.At);
                if (Vector2.Distance(home, actor.Place) > 1)
                {
                    Gait.ChangePlace(actor, order.At, home, "runs");
                }
            }
            else if (MathF.Abs(actor.Place.X) < StagePlaces.Outside)
            {
                SendAway(actor, order);
            }
        }
    }

    private void SendAway(StageActor guest, Order order)
    {
        Direct(order with { Words = [guest.Name, "leaves", "runs"] });
        if (!StageActor.IsFriendsName(guest.Name))
        {
            // Whoever comes again comes anew.
            guest.Grow(guest.BusyUntil, 0, 1, 0);
        }
    }

    /// <summary>Behind everybody the land becomes another one, and comes back: it grows dark, or is a room.</summary>
    private void Cover(Order order)
    {
        var cover = TryFind(order.Name);
        if (order.Words[^1] == "goes")
        {
            cover?.Fade(order.At, FadeSeconds, 1, 0);
        }
        else if (cover is null)
        {
            var look = _stock.LookOf(order.Name, null, 0, _source, order.Entry);
            cover = new StageActor(order.Name, look, LandPlace, LandSize) { LooksLeft = true, Layer = -2, IsLand = true };
            _actors.Add(cover);
            if (order.At > Beginning)
            {
                cover.Fade(order.At, FadeSeconds, 0, 1);
            }
        }
    }
}
