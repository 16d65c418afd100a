using System.Numerics;
using App.Activities.Books.Highlights;
using App.Activities.Books.Narration;
using App.Activities.Books.Pages;
using App.Activities.Books.Player;
using App.Activities.Books.Stack.Promises;
using Zerin.BookPlayer.V3;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.CDNServices.V1.Interfaces;
using Zerin.ECS.V1;
using Zerin.Engine;

namespace App.Activities.Books.Touch;

/// <summary>
/// Says what a child taps on a page that isn't being read: a thing by its name, a word as it was just read. The book waits until
/// nothing has been tapped for a while.
/// </summary>
public sealed class BookSpeech(IECSBookPlayerAPIService book, IECSTimelineController clock, BookObjects objects, ICDNService cdn, BookSounds sounds) : IDisposable
{
    private const float PatienceSeconds = 2.5f;
    private const int MostFetchingMs = 4000;

    // A finger is wider than a word.
    private const float Reach = 6;

    private readonly CancellationTokenSource _life = new();
    private readonly Dictionary<string, int> _timesTapped = [];
    private Entity[]? _things;
    private HighlightedWord[] _words = [];
    private int _turn;
    private bool _isWaiting;

    private bool IsResting => clock.CurrentState == TimelineState.Pause || !_words.Any(word => IsSeen(word.Page) && clock.GetTimeValue() < word.Time.End);

    /// <returns>Whether there was something to say.</returns>
    public bool Answer(Vector2 position)
    {
        Prepare();
        if (!IsResting)
        {
            return false;
        }

        if (Array.Find(_words, word => IsSeen(word.Page) && Holds(word.Page, word.Corner, word.Size, position)) is { } word)
        {
            Begin(ct => Say(word, ct));
            return true;
        }

        // What is drawn last lies in front.
        var thing = _things!.LastOrDefault(thing => // Prepared above.
            IsSeen(thing.Read("parent", "uuid") ?? "") && Holds(thing.Read("parent", "uuid")!, Read(thing, "x", "y"), Read(thing, "width", "height"), position));
        if (thing is null)
        {
            return false;
        }

        if (objects.Pictures.GetValueOrDefault(thing.Uuid) is { } picture)
        {
            _timesTapped[thing.Uuid] = _timesTapped.GetValueOrDefault(thing.Uuid) + 1;
            Answer(picture, _timesTapped[thing.Uuid]);
        }

        Begin(ct => Say(thing.Read("thing", "audio") ?? "", 0, float.PositiveInfinity, ct));
        return true;
    }

    public void Dispose()
    {
        _life.Cancel();
        _life.Dispose();
    }

    /// <summary>It is of paper: it swells, then it turns around, and whoever tickles it a third time sees it jump.</summary>
    private void Answer(Node picture, int times)
    {
        switch (times % 3)
        {
            case 1:
                picture.Punch(new(0.12f, 0.12f), 0.4f);
                break;
            case 2:
                new Sequence().Append(picture.ScaleXTo(-1, 0.22f)).Append(picture.ScaleXTo(1, 0.22f));
                break;
            default:
                picture.PunchPlace(new(0, 0.55f), 0.8f, vibrato: 4, elasticity: 0);
                new Sequence().Append(picture.ScaleXTo(-1, 0.13f)).Append(picture.ScaleXTo(1, 0.13f)).Repeated(2);
                sounds.Play(BookSounds.Joy);
                break;
        }
    }

    private static Vector2 Read(Entity thing, string x, string y) => new((float)thing.Number("thing", x), (float)thing.Number("thing", y));

    private void Prepare()
    {
        _things ??= [.. book.EntitiesContainingType("thing").Where(static thing => !string.IsNullOrEmpty(thing.Read("thing", "audio")))];
        _words = _words.Length > 0 ? _words : [.. book.EntitiesContainingType("highlight", "transform").Select(HighlightedWord.Of)];
    }

    private bool IsSeen(string page) => book.UUIDEntityContainerDictionary.GetValueOrDefault(page)?.IsShowing() ?? false;

    /// <summary>Places count in units of the page from its upper left corner.</summary>
    private bool Holds(string page, Vector2 corner, Vector2 size, Vector2 position)
    {
        if (objects.Containers.GetValueOrDefault(page) is not { ActiveInTree: true } node)
        {
            return false;
        }

        var world = Camera.Main.ScreenToWorld(position);
        var point = node.WorldToLocal(new(world.X, world.Y)) * new Vector2(Screen.PixelsPerUnit, -Screen.PixelsPerUnit);
        return new Rect(corner.X, corner.Y, size.X, size.Y).Grown(Reach).Contains(point);
    }

    private Task Say(HighlightedWord word, CancellationToken ct)
    {
        var time = word.Time;
        var voice = Array.Find(book.EntitiesContainingType("audio", "time"), audio => TimeWindow.Of(audio) is var window && window.Start <= time.Start && time.Start < window.End);
        return voice is null ? Task.CompletedTask : Say(voice.Read("audio", "url") ?? "", time.Start - voice.Number("time", "start"), time.Duration, ct);
    }

    private async Task Say(string url, double from, float seconds, CancellationToken ct)
    {
        var voice = cdn.GetAudioClip($"books/{book.ActivityId}", url);
        if (!await Loop.WithTimeout(voice.Get(ct), MostFetchingMs, ct))
        {
            // It still comes, and is at hand for the next tap.
            voice.Then(static late => late.Dispose());
            throw new TimeoutException($"{url} is still on its way.");
        }

        using var clip = voice.Value!; // It has come.
        var source = new AudioSource { Clip = clip, Group = AudioMixer.Default.Find("Voice"), FadeSeconds = 0.03f };
        var speaker = new Node("Word", source);
        speaker.SetParent(null);
        try
        {
            source.Time = (float)from;
            source.Play();
            await Loop.Seconds(MathF.Min(seconds, clip.Length - (float)from), ct);
        }
        finally
        {
            speaker.Destroy();
        }
    }

    private void Begin(Func<CancellationToken, Task> say) => Loop.Forget(Speak(++_turn, say, _life.Token));

    private async Task Speak(int turn, Func<CancellationToken, Task> say, CancellationToken ct)
    {
        if (clock.CurrentState == TimelineState.Play)
        {
            _isWaiting = true;
            clock.PauseTimeline();
        }

        try
        {
            await say(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"What was tapped stays silent, and the book goes on: {e.Message}");
        }

        await Loop.Seconds(PatienceSeconds, ct);
        if (turn == _turn && _isWaiting)
        {
            _isWaiting = false;
            if (clock.CurrentState == TimelineState.Pause)
            {
                clock.PlayTimeline();
            }
        }
    }
}
