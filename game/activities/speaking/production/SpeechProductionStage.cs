using System.Numerics;
using App.Activities.Frame.SpeechScore;
using App.SpeechActivities;
using App.SpeechProduction.Scripts.Game;
using App.UI.Audio;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Speaking.Production;

/// <summary>The host on the left; on the right the picture with the microphone below it, and a shelf for what was answered.</summary>
internal sealed class SpeechProductionStage : UiNode
{
    private const float HostShare = 0.265f;
    private const float BoardShare = 0.15f;
    private const float BoardY = 128;
    private const float MicrophoneY = -262;
    private const float ShelfCard = 110;
    private const float ShelfY = 74;

    // He jumps for joy himself, and is back when it comes down.
    private const float TossSeconds = 0.95f;
    private const float TossHeight = 190;
    private const float SecondsOnHat = 0.9f;
    private const float TossedSize = 190;
    private const float ShelfGap = 20;
    private const float RestSeconds = 9;

    private const float HandSize = 170;

    // The tip of the finger lies on the microphone's edge.
    private static readonly Vector2 FingerOnMicrophone = new(92, -128);

    private readonly UiNode _shelf = new("Shelf", new Row { Spacing = ShelfGap, Align = Anchors.Centre });
    private readonly List<UiNode> _places = [];
    private readonly Reminder _reminder;
    private UiNode? _tossed;
    private TaskCompletionSource<Wish>? _wish;

    public SpeechProductionStage() : base("Stage")
    {
        Anchors = Anchors.Fill;
        var isWide = Screen.Width >= 1800;
        var x = BoardShare * Screen.Width;
        Board = new SpeechProductionQuestionImage(isWide ? new(760, 540) : new(600, 500));
        Board.PlacedAt(Anchors.Centre, new(x, BoardY));
        (Host.Anchors, Host.At, Host.Size) = (Anchors.Bottom, new(-HostShare * Screen.Width, 84), isWide ? new(560, 730) : new(420, 560));
        Children.Add(new UiNode("Shadow", new GroundShadow()) { Anchors = Anchors.Bottom, At = new(-HostShare * Screen.Width, 70), Size = new(Host.Size.X * 0.62f, 50) });
        Children.Add(Host);
        Children.Add(Board);
        Children.Add(_shelf.PlacedAt(Anchors.Bottom, new(x, ShelfY)));
        Children.Add(Microphone.PlacedAt(Anchors.Centre, new(x, MicrophoneY)));
        Children.Add(SkipButton.PlacedAt(Anchors.Centre, new(x + 250, MicrophoneY)));
        Children.Add(Hand.PlacedAt(Anchors.Centre, new Vector2(x, MicrophoneY) + FingerOnMicrophone));
        Children.Add(Curtain);
        Children.Add(AgainButton);
        Microphone.Active = SkipButton.Active = AgainButton.Active = Hand.Active = false;
        _reminder = Add(new Reminder { Seconds = RestSeconds, Say = () => Want(Wish.Help), IsBusy = () => _wish is null });
        Microphone.Button.Clicked += () =>
        {
            _reminder.Restart();
            Want(Wish.Speak);
        };
        SkipButton.Clicked += () => Want(Wish.Skip);
        AgainButton.Clicked += () => Want(Wish.Hear);
        Board.Surface.Tapped += _ => Want(Wish.Hear);
    }

    public SpeechProductionHost Host { get; } = new();

    public SpeechProductionQuestionImage Board { get; }

    public SpeechProductionMicrophone Microphone { get; } = new SpeechProductionMicrophone().With(new TapMe());

    public RoundButton SkipButton { get; } = new("Skip", Icon.Next) { Tone = Tone.Quiet };

    public RoundButton AgainButton { get; } = HearAgainButton.Make(y: HearAgainButton.NextPlace);

    public Curtain Curtain { get; } = new();

    /// <summary>Taps on the microphone as long as it is there, to show that this is what to do.</summary>
    public UiNode Hand { get; } = new("Hand", new CanvasGroup { TakesPointer = false }, new Tapping())
    {
        Size = new(HandSize),
        Children = { new PictureBox("Picture", OwnPictures.Hand) { Size = new(HandSize) } },
    };

    public void LayShelf(int rounds)
    {
        _shelf.Size = new(rounds * (ShelfCard + ShelfGap), ShelfCard);
        for (var i = 0; i < rounds; i++)
        {
            var place = new UiNode("Place", new Plate { Radius = Corner.Card, Fill = Palette.Paper.WithAlpha(0.45f), TakesPointer = false }) { Size = new(ShelfCard) };
            _places.Add(place);
            _shelf.Children.Add(place);
        }
    }

    /// <summary>What was said right jumps out of its frame, and lands on the host's hat.</summary>
    public Task TossOntoHat(Sprite? picture, CancellationToken ct)
    {
        _tossed?.Destroy();
        Board.TakePicture();
        var thing = new UiNode("Thing", new Image { Sprite = picture, TakesPointer = false }) { Size = new(TossedSize), Scale = new(2) };
        _tossed = new UiNode("Tossed") { Anchors = Anchors.Centre, At = Board.At, Children = { thing } };
        Children.Add(_tossed);
        var hat = new Vector2(Host.At.X, Host.At.Y + Host.Size.Y - (Screen.Height / 2) + (TossedSize * 0.36f));
        _tossed.SlideTo(hat, TossSeconds).Eased(Ease.Linear);
        thing.ScaleTo(1, TossSeconds);
        thing.TurnTo(-360, TossSeconds).Eased(Ease.Linear);
        new Sequence()
            .Append(thing.MoveLocalYTo(TossHeight, TossSeconds / 2).Eased(Ease.QuadOut))
            .Append(thing.MoveLocalYTo(0, TossSeconds / 2).Eased(Ease.QuadIn))
            .Append(thing.Punch(new(0.2f, -0.3f), 0.7f, vibrato: 4));
        return Loop.Seconds(TossSeconds + SecondsOnHat, ct);
    }

    /// <summary>The round's picture goes onto the shelf, with a face for how it was answered.</summary>
    public void PutOnShelf(int round, Sprite? picture, int grade)
    {
        _tossed?.PopOut().OnComplete(_tossed.Destroy);
        _tossed = null;
        foreach (var old in _places[round].Children.ToArray())
        {
            old.Destroy();
        }

        var smiley = new Smiley(ShelfCard * 0.46f);
        var card = new UiNode("Card", new Plate { Radius = Corner.Card, Shadow = Shadow.Card, TakesPointer = false })
        {
            Size = new(ShelfCard),
            Children = { new UiNode("Picture", new Image { Sprite = picture, TakesPointer = false }) { Size = new(ShelfCard * 0.72f) }, smiley.PlacedAt(Anchors.TopRight, new(-8, -6)) },
        };
        smiley.Show(grade);
        _places[round].Children.Add(card);
        card.PopIn();
    }

    /// <summary>What the child wants to do. One that does nothing wants help, and after three times is left in peace.</summary>
    public async Task<Wish> NextWish(bool canSkip, CancellationToken ct)
    {
        _wish = new();
        SkipButton.Active = canSkip;
        AgainButton.Active = true;
        try
        {
            return await _wish.Task.WaitAsync(ct);
        }
        finally
        {
            _wish = null;
            SkipButton.Active = AgainButton.Active = false;
        }
    }

    private void Want(Wish wish)
    {
        if (_wish is not null)
        {
            Loop.Complete(_wish, wish);
        }
    }

    private sealed class Tapping : Component
    {
        private const float Seconds = 0.5f;

        protected override void OnEnable() => Node.ScaleTo(0.88f, Seconds).Eased(Ease.SineInOut).Repeated(-1, backAndForth: true);

        protected override void OnDisable()
        {
            Tween.Kill(Node);
            Node.Scale = new(1);
        }
    }
}
