using System.Numerics;
using App.TrueOrFalse.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Understanding.Quiz;

/// <summary>The quizmaster on the left, the cards with their buttons on the right.</summary>
internal sealed class QuizStage : UiNode
{
    private const float HostShare = 0.235f;
    private const float HostY = -62;
    private const float CardShare = 0.185f;
    private const float CardsY = 96;
    private const float ButtonsUnderCard = 190;

    private readonly List<TrueOrFalseWordCard> _deck = [];
    private readonly UiNode _cards;

    public QuizStage() : base("Stage")
    {
        Anchors = Anchors.Fill;
        (Host.Anchors, Host.At) = (Anchors.Bottom, new(-HostShare * Screen.Width, HostY));
        var place = new Vector2(CardShare * Screen.Width, CardsY);
        _cards = new UiNode("Cards") { At = place };
        Children.Add(Host);
        Children.Add(new UiNode("Answers") { At = place - new Vector2(0, ButtonsUnderCard), Children = { Buttons } });
        Children.Add(_cards);
        Children.Add(Timer.PlacedAt(Anchors.Centre, place + new Vector2(250, 220)));
        Children.Add(AgainButton);
    }

    public QuizHost Host { get; } = new();

    public TrueOrFalseButtons Buttons { get; } = new();

    public TrueOrFalseTimer Timer { get; } = new();

    public RoundButton AgainButton { get; } = MakeAgainButton();

    public Vector2 CardSize => TrueOrFalseWordCard.CardSize;

    private TrueOrFalseWordCard TopCard => _deck[0];

    /// <summary>The first of them lies on top.</summary>
    public void LayDeck(IEnumerable<Sprite?> pictures)
    {
        _deck.AddRange(pictures.Select(static (picture, i) => new TrueOrFalseWordCard(picture, i, isWaiting: i > 0)));
        foreach (var card in Enumerable.Reverse(_deck))
        {
            _cards.Children.Add(card);
        }
    }

    public void LaySingleCard(Sprite? picture, int card)
    {
        _deck.Add(new TrueOrFalseWordCard(picture, card, isWaiting: false));
        _cards.Children.Add(TopCard);
        TopCard.PopIn();
    }

    public void Answer(bool isRight)
    {
        if (isRight)
        {
            TopCard.Children.Add(App.Activities.Frame.Celebration.Sparkles.Burst(CardSize));
            TopCard.Punch(new(0.1f), 0.6f, vibrato: 4);
        }
        else
        {
            TopCard.SayNo();
        }
    }

    /// <summary>The answered card flies away, and the next one turns upright.</summary>
    public async Task RemoveCardFromDeck(CancellationToken ct)
    {
        var card = TopCard;
        _deck.RemoveAt(0);
        await card.Leave(ct);
        if (_deck.Count > 0)
        {
            TopCard.TurnUpright();
        }
    }

    private static RoundButton MakeAgainButton()
    {
        var button = HearAgainButton.Make(y: HearAgainButton.NextPlace);
        button.Active = false;
        return button;
    }
}
