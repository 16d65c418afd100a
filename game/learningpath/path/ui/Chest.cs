using System.Numerics;
using App.LearningPath.Path.UI;
using App.Services.Content;
using App.UI.Audio;
using App.UI.Kit;
using App.Utilities;
using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.UI;

/// <summary>
/// A treasure chest. It drops onto the path and waits for a tap; then its tickets, and the pictures of the lesson's
/// words, which say what they are, tremble and fly off to the ticket counter.
/// </summary>
public sealed class Chest : Component, IPointerClick
{
    private const string DropAnimation = "chest-drop";
    private const string OpenAnimation = "chest-open";
    private const string DropSound = "sound_chest_drop";
    private const string OpenSound = "sound_chest_open";
    private const string TicketPicture = "tickettown_ticket";

    // Everything hangs there to be looked at, until its names are said and a little longer. A tap lets it fly.
    private const float LookSeconds = 4.5f;
    private const float AfterLastWord = 2;
    private const float BeforeTapCounts = 0.8f;
    private const float BetweenFlights = 0.125f;
    private const float AfterLastFlight = 1.25f;

    // Tickets hang in a row above the chest, and the pictures of the words above them, beside the companion who jumps for joy.
    private const float Aside = 0.8f;
    private const float TicketHeight = 2.8f;
    private const float WordHeight = 4.8f;
    private const float TicketStep = 1.5f;
    private const float WordStep = 2.5f;
    private const float WidestRow = 7.5f;

    private readonly LoadedAssets _pictures = new();
    private readonly List<(string Voice, ChestItem? Picture)> _words = [];
    private PrizeData _data;
    private Action? _onOpen;
    private Action? _onTicket;
    private Action? _onComplete;
    private LearningPathGame? _game;
    private bool _isOpen;

    public required Skeleton Anim { get; init; }

    public required Collider Collider { get; init; }

    public required Node ItemSpawnPoint { get; init; }

    /// <summary>Breathes while the chest waits.</summary>
    public required TapMe TapMe { get; init; }

    /// <summary>Makes it the brightest thing of the path.</summary>
    public required TreasureLight Light { get; init; }

    public required CallPill Words { get; init; }

    /// <param name="data">What is in it.</param>
    /// <param name="onOpen">It is open.</param>
    /// <param name="onTicket">A ticket has come to the counter.</param>
    /// <param name="onComplete">Everything has.</param>
    public void SetData(PrizeData data, Action onOpen, Action onTicket, Action onComplete)
    {
        (_data, _onOpen, _onTicket, _onComplete) = (data, onOpen, onTicket, onComplete);
        _game = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathGame>();
        Anim.Visible = Collider.Enabled = TapMe.Enabled = false;
    }

    public void Drop()
    {
        Anim.Visible = true;
        UiSounds.Play(DropSound);
        Anim.Set(0, DropAnimation, loop: false).Completed += WaitForTap;
    }

    /// <summary>Only a chest that can be seen and waits is opened, and only once.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (GuiUtilities.IsPointerOverUgui() || e.IsDragging)
        {
            return;
        }

        if (_isOpen)
        {
            Hop();
            UiSounds.Play(UiSounds.Press);
            Loop.Forget(SayWords(Token));
        }
        else if (_game is { IsInputAllowed: true })
        {
            Open();
        }
    }

    public void Open()
    {
        _isOpen = true;
        Collider.Enabled = TapMe.Enabled = false;
        UiSounds.Play(OpenSound);
        Words.Hide();
        Light.Rise();
        var items = MakeItems(Token);
        Anim.Set(0, OpenAnimation, loop: false).Completed += () =>
        {
            _onOpen?.Invoke();
            Loop.Forget(Display(items, Token));
        };
    }

    /// <summary>Asks to be opened.</summary>
    public void Call()
    {
        Hop();
        Words.Show();
    }

    /// <summary>An old one, whose prizes are long with the child. It still says the words that were in it.</summary>
    public void ShowOpened(PrizeData data)
    {
        _isOpen = true;
        (Collider.Enabled, TapMe.Enabled) = (true, false);
        _words.AddRange(data.VocabWords.Select(static word => ($"voice_word_{word}", (ChestItem?)null)));
        Anim.Set(0, OpenAnimation, loop: false).Time = Anim.Duration(OpenAnimation);
    }

    /// <summary>Waits for another tap.</summary>
    public void Close()
    {
        _isOpen = false;
        Anim.ToSetupPose();
        Anim.Set(0, DropAnimation, loop: false).Time = Anim.Duration(DropAnimation);
        WaitForTap();
    }

    protected override void OnCreate()
    {
        UiSounds.Prepare(DropSound);
        UiSounds.Prepare(OpenSound);
    }

    protected override void OnDestroy() => _pictures.Release();

    private void WaitForTap()
    {
        Collider.Enabled = TapMe.Enabled = true;
        Light.Shine();
    }

    private void Hop() => Node.Punch(new(0.14f), 0.5f, vibrato: 4);

    private async Task Display(Task<List<ChestItem>> making, CancellationToken ct)
    {
        var items = await making.WaitAsync(ct);
        var words = _words.Select(static word => word.Picture).OfType<ChestItem>().ToList();
        var places = RowOf(items.Count - words.Count, TicketStep, TicketHeight).Concat(RowOf(words.Count, WordStep, WordHeight));
        foreach (var (item, place) in items.Zip(places))
        {
            item.Hang(place);
        }

        await Admire(SayWords(ct), ct);
        var delay = 0f;
        foreach (var item in items)
        {
            item.FlyToPosition(delay);
            delay += BetweenFlights;
        }

        await Loop.Seconds(delay, ct);
        Light.End();
        await Loop.Seconds(AfterLastFlight, ct);
        Collider.Enabled = true;
        _onComplete?.Invoke();
    }

    private static async Task Admire(Task words, CancellationToken ct)
    {
        await Loop.Seconds(BeforeTapCounts, ct);
        var looked = Task.WhenAll(Loop.Seconds(LookSeconds - BeforeTapCounts, ct), Linger());
        await Loop.Until(() => Pointer.IsHeld || looked.IsCompleted, ct);

        async Task Linger()
        {
            await words;
            await Loop.Seconds(AfterLastWord, ct);
        }
    }

    /// <summary>Above the chest, or beside that where the way ends, so that all of it is in the window.</summary>
    private IEnumerable<Vector2> RowOf(int count, float step, float height)
    {
        step = MathF.Min(step, WidestRow / Math.Max(1, count - 1));
        var half = ((count - 1) * step / 2) + ChestItem.Reach;
        var chest = Node.Position.X;
        var view = _game?.CameraController.ViewOf(chest) ?? Camera.Main.View;
        var middle = Math.Clamp(chest + Aside, view.Left + half, view.Right - half) - chest;
        return Enumerable.Range(0, count).Select(i => new Vector2(middle + ((i - ((count - 1) / 2f)) * step), height));
    }

    private async Task<List<ChestItem>> MakeItems(CancellationToken ct)
    {
        var items = new List<ChestItem>();
        var tickets = _data.Node.Contents?.Tickets ?? 0;
        if (tickets > 0 && await _pictures.Load<Sprite>(TicketPicture, ct) is { } ticket)
        {
            items.AddRange(Enumerable.Range(0, tickets).Select(_ => MakeItem(ticket, _onTicket)));
        }

        if (_data.Node.Contents is { VocabWords: true })
        {
            await AddressableMapping.LoadConfig(AddressableMapping.VocabWordsImages).WaitAsync(ct);
            foreach (var word in _data.VocabWords)
            {
                if (await _pictures.Load<Sprite>($"shared_images_words_{AddressableMapping.GetAddressFromConfig(AddressableMapping.VocabWordsImages, word)}", ct) is { } picture)
                {
                    items.Add(MakeItem(picture));
                    _words.Add(($"voice_word_{word}", items[^1]));
                }
                else
                {
                    Log.Warning("GetAssetByAddress error likely thrown by known issue where vocab words do not match image addresses.");
                }
            }
        }

        return items;
    }

    private async Task SayWords(CancellationToken ct)
    {
        foreach (var (word, picture) in _words.Where(static word => Assets.Exists(word.Voice)))
        {
            picture?.Nod();
            if (!await Narrator.Say(word, ct))
            {
                return; // The child wants to hear something else.
            }
        }
    }

    private ChestItem MakeItem(Sprite sprite, Action? onArrival = null)
    {
        var item = new ChestItem { OnArrival = onArrival };
        var node = new Node("Prize", item);
        node.SetParent(Node);
        node.Position = ItemSpawnPoint.Position;
        item.Init(sprite, () => _game?.TicketUIPosition ?? Vector3.Zero);
        return item;
    }
}
